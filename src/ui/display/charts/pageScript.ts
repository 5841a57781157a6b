/**
 * What runs in every chart page, written as script text: a phone's release build keeps no source
 * of functions, and a browser build renames what they refer to.
 *
 * The functions of an option object (`pageFunction`) see, beside the engine (`Highcharts`):
 * - `chart`: the chart drawn
 * - `page`: an empty record of their own, kept for as long as the chart stands
 * - `post(value)`: hands a value to the app as JSON text
 * - `escapeHtml(text)`: for every text from the server that enters HTML
 * - `formatNumber(value, decimals)`: grouped by "," ; `formatDate(pattern, time)`: in local time
 * - `tooltipBlock(lines, padding, radius)`: a centred column of lines {text, size, color, top, bottom}
 * - `twoLines(label, value, look, padding, radius)`: a label above its value; look {labelSize,
 *   labelColor, valueSize, valueColor}
 * - what the start script defines
 */
export const PAGE_SCRIPT = String.raw`function (Highcharts, box, send, startScript) {
  var timers = [];
  var scope = {
    Highcharts: Highcharts,
    chart: null,
    page: {},
    post: function (value) { send(JSON.stringify(value)); },
    escapeHtml: function (text) {
      var signs = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' };
      return String(text === null || text === undefined ? '' : text).replace(/[&<>"']/g, function (sign) {
        return signs[sign];
      });
    },
    formatNumber: function (value, decimals) {
      return Highcharts.numberFormat(value, decimals, '.', ',');
    },
    formatDate: function (pattern, time) { return Highcharts.dateFormat(pattern, time); },
    tooltipBlock: function (lines, padding, radius) {
      return '<div style="display:flex;flex-direction:column;align-items:center;padding:' + padding +
        ';border-radius:' + (radius || 0) + 'px">' +
        lines.map(function (line) {
          return '<p style="margin:' + (line.top || 0) + 'px 0 ' + (line.bottom || 0) +
            'px;font-weight:600;text-align:center;white-space:nowrap' +
            (line.size ? ';font-size:' + scope.escapeHtml(line.size) + 'px' : '') +
            (line.color ? ';color:' + scope.escapeHtml(line.color) : '') + '">' + line.text + '</p>';
        }).join('') + '</div>';
    },
    twoLines: function (label, value, look, padding, radius) {
      return scope.tooltipBlock([
        { text: label, size: look.labelSize, color: look.labelColor, bottom: 4 },
        { text: value, size: look.valueSize, color: look.valueColor }
      ], padding || '10px 10px 15px', radius === undefined ? 8 : radius);
    },
    setTimeout: function (run, delay) {
      var timer = window.setTimeout(run, delay);
      timers.push(timer);
      return timer;
    }
  };
  var evaluate = new Function('scope', 'with (scope) {' + (startScript || '') +
    '\nreturn function () { return eval(arguments[0]); };\n}')(scope);

  function revive(source) {
    var run = evaluate('(' + source + ')');
    return function () {
      // A label that fails is left out; the chart is drawn all the same.
      try { return run.apply(this, arguments); } catch (error) { console.error(error); }
    };
  }

  function destroy() {
    timers.forEach(window.clearTimeout);
    timers = [];
    var old = scope.chart;
    scope.chart = null;
    try { if (old) old.destroy(); } catch (error) { box.innerHTML = ''; }
  }

  function draw(drawing) {
    destroy();
    drawing.functions.forEach(function (entry) {
      var path = entry[0].slice();
      var name = path.pop();
      path.reduce(function (part, key) { return part[key]; }, drawing.config)[name] = revive(entry[1]);
    });
    Highcharts.setOptions(drawing.engine);
    // Functions that run during the first drawing ask for the chart too.
    var forget = Highcharts.addEvent(Highcharts.Chart, 'init', function () {
      scope.chart = this;
      // After two fingers the engine would offer a way back, also where they have zoomed nothing.
      Highcharts.addEvent(this, 'touchpan', function (event) { event.preventDefault(); });
    });
    try {
      Highcharts[drawing.stock ? 'stockChart' : 'chart'](
        box, Highcharts.merge(drawing.defaults, drawing.config)
      );
    } catch (error) {
      console.error(error);
    } finally {
      forget();
    }
  }

  return { draw: draw, destroy: destroy };
}`;
