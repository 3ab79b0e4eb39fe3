using Engine;
using SkiaSharp;

namespace Desktop.Styles;

/// <summary>
/// The theme's surfaces. Each is recorded once for its size, colour and state, and then replayed, because many have shadows and gradients
/// that would allocate memory in every frame.
/// </summary>
internal sealed class StyleCache : IDisposable
{
    private delegate void Drawing(SKCanvas canvas, in Look look);

    /// <summary>The maximum number of recordings. A growing bar or a resized window leaves many behind that are never used again.</summary>
    private const int MaxRecordings = 1500;

    /// <summary>How far shadows and light may extend beyond a box.</summary>
    public const float Reach = 60;

    private static readonly Dictionary<string, Drawing> sm_drawings = new()
    {
        ["answer"] = ControlStyles.Answer,
        ["aura"] = LightStyles.Aura,
        ["backdrop"] = BackgroundStyles.Backdrop,
        ["badge"] = IndicatorStyles.Badge,
        ["bar"] = IndicatorStyles.Bar,
        ["chalk"] = PropStyles.Chalk,
        ["chip"] = IndicatorStyles.Chip,
        ["cloth"] = PropStyles.Cloth,
        ["currency"] = ControlStyles.Currency,
        ["danger"] = ControlStyles.Button,
        ["drawer"] = PropStyles.Drawer,
        ["dropdown"] = ControlStyles.DropDown,
        ["element"] = IndicatorStyles.Element,
        ["end"] = BackgroundStyles.End,
        ["fade"] = BackgroundStyles.Fade,
        ["field"] = ControlStyles.Field,
        ["fill"] = IndicatorStyles.Fill,
        ["foot"] = FigureStyles.Foot,
        ["frame"] = FigureStyles.Frame,
        ["glow"] = LightStyles.Pool,
        ["grip"] = ControlStyles.Grip,
        ["haze"] = BackgroundStyles.Haze,
        ["icon"] = IndicatorStyles.Icon,
        ["knob"] = ControlStyles.Knob,
        ["line"] = BackgroundStyles.Line,
        ["lit"] = LightStyles.Lit,
        ["medal"] = LightStyles.Medal,
        ["niche"] = LightStyles.Niche,
        ["outline"] = IndicatorStyles.Outline,
        ["panel"] = BackgroundStyles.Panel,
        ["pip"] = PropStyles.Pip,
        ["place"] = FigureStyles.Place,
        ["primary"] = ControlStyles.Button,
        ["quiet"] = ControlStyles.Button,
        ["rays"] = LightStyles.Rays,
        ["ribbon"] = FigureStyles.Ribbon,
        ["ring"] = PropStyles.Ring,
        ["round"] = ControlStyles.Round,
        ["row"] = BackgroundStyles.Row,
        ["rule"] = BackgroundStyles.Rule,
        ["rune"] = IndicatorStyles.Rune,
        ["scrim"] = BackgroundStyles.Scrim,
        ["seal"] = IndicatorStyles.Seal,
        ["seam"] = PropStyles.Seam,
        ["secondary"] = ControlStyles.Button,
        ["shade"] = LightStyles.Shade,
        ["sheet"] = BackgroundStyles.Sheet,
        ["slot"] = IndicatorStyles.Slot,
        ["stars"] = IndicatorStyles.Stars,
        ["stud"] = PropStyles.Stud,
        ["tab"] = ControlStyles.Tab,
        ["throw"] = ControlStyles.Throw,
        ["tile"] = IndicatorStyles.Tile,
        ["toggle"] = ControlStyles.Switch,
        ["torn"] = BackgroundStyles.Torn,
        ["vignette"] = BackgroundStyles.Vignette,
        ["well"] = BackgroundStyles.Well,
    };

    private readonly Dictionary<Look, SKPicture> m_kept = [];
    private readonly Dictionary<(string Style, ControlLook? State), Color?> m_inks = [];

    /// <returns>Null if the theme has no such surface.</returns>
    public SKPicture? Find(in Look look)
    {
        if (m_kept.TryGetValue(look, out var kept)) return kept;
        if (!sm_drawings.TryGetValue(look.Name, out var draw)) return null;
        if (m_kept.Count >= MaxRecordings) Dispose();
        using var recorder = new SKPictureRecorder();
        var box = look.Box;
        box.Inflate(Reach, Reach);
        draw(recorder.BeginRecording(box), look);
        return m_kept[look] = recorder.EndRecording();
    }

    /// <summary>Returns how a surface affects the objects on it: it determines their colour, and moves them down if it is a pressed button.</summary>
    public InheritedStyle On(string style, ControlLook? state, InheritedStyle around)
    {
        if (!m_inks.TryGetValue((style, state), out var ink)) m_inks[(style, state)] = ink = InkOn(style.Split(' ')[0], state);
        // The face of a button is 4 units less high than its box, and moves down by 3 when pressed.
        var sunk = style is "primary" or "secondary" or "danger" or "dropdown" or "throw" or "answer" ? state == ControlLook.Pressed ? 1 : -2 : 0;
        return around with { Ink = ink ?? around.Ink, Sunk = around.Sunk + sunk };
    }

    /// <returns>Null to keep the surrounding colour.</returns>
    private static Color? InkOn(string style, ControlLook? state) => style switch
    {
        "primary" or "secondary" or "danger" or "quiet" => Theme.Color($"button.{(state == ControlLook.Disabled ? "disabled" : style)}.ink"),
        "dropdown" => InkOn("secondary", state),
        "throw" => InkOn("primary", state),
        "answer" => Theme.Color(state == ControlLook.Disabled ? "inkSoft" : "ink"),
        "tab" => Theme.Color(state == ControlLook.Selected ? "brassLight" : "creamFaint"),
        "round" => Theme.Color(state switch { ControlLook.Selected => "ink", ControlLook.Disabled => "creamFaint", _ => "cream" }),
        "sheet" or "torn" => Theme.Color("ink"),
        "panel" or "well" or "field" or "chip" or "badge" or "currency" or "scrim" or "backdrop" or "haze" => Theme.Color("cream"),
        _ => null
    };

    public void Dispose()
    {
        foreach (var picture in m_kept.Values) picture.Dispose();
        m_kept.Clear();
    }
}
