using Engine;
using SkiaSharp;
using static Desktop.Pictures.Shapes;
using static Desktop.Styles.Brush;

namespace Desktop.Styles;

/// <summary>Draws controls.</summary>
internal static class ControlStyles
{
    /// <summary>A wooden button with a lit face on a darker side. It moves down when pressed, and throws no shadow when disabled.</summary>
    public static void Button(SKCanvas canvas, in Look look)
    {
        var isOff = look.State == ControlLook.Disabled;
        var isLit = look.State == ControlLook.Highlighted;
        var box = look.Box;
        var round = MathF.Min(Theme.Number("radius.button"), look.Height / 2);
        if (look.Name != "quiet")
        {
            var colors = "button." + (isOff ? "disabled" : look.Name);
            if (isLit && look.Name == "primary") Halo(canvas, box, round, ThemeColor("lamp").Alpha(0.6f), 12);
            if (!isOff) DropShadow(canvas, box, round, "button");
            Filled(canvas, new(0, 4, box.Right, box.Bottom), round, ThemeColor(colors + ".side"));
            var face = SKRect.Create(0, look.State == ControlLook.Pressed ? 3 : 0, box.Width, box.Height - 4);
            var light = isLit ? 0.2f : 0;
            Filled(canvas, face, round, ThemeColor(colors + ".top").Lit(light), ThemeColor(colors + ".bottom").Lit(light));
            if (look.Name == "secondary" && !isOff) BrassEdge(canvas, face, round, 1.5f, 0.85f);
            else Lip(canvas, face.Grown(-1), round - 1, isOff ? 0.07f : 0.5f);
        }
        if (look.IsOn) Outlined(canvas, box.Grown(3.5f), round + 3.5f, ThemeColor("lamp").Lit(0.3f), Theme.Number("stroke.focus"));
    }

    /// <summary>The large round button for rolling the dice: bright if it can be pressed, otherwise dark.</summary>
    public static void Throw(SKCanvas canvas, in Look look)
    {
        var isOff = look.State == ControlLook.Disabled;
        var round = look.Height / 2;
        var side = MathF.Max(4, look.Height * 0.043f);
        var light = look.State == ControlLook.Highlighted ? 0.2f : 0;
        var face = SKRect.Create(0, look.State == ControlLook.Pressed ? 3 : 0, look.Width, look.Height);
        DropShadow(canvas, look.Box, round, "panel");
        Filled(canvas, SKRect.Create(0, side, look.Width, look.Height), round, ThemeColor(isOff ? "night" : "button.primary.side"));
        var (top, bottom) = isOff ? ("walnutRaised", "walnut") : ("button.primary.top", "button.primary.bottom");
        Filled(canvas, face, round, ThemeColor(top).Lit(light), ThemeColor(bottom).Lit(light));
        Outlined(canvas, face.Grown(-look.Height * 0.055f), round, ThemeColor(isOff ? "brassDeep" : "button.primary.side").Alpha(0.6f), 2);
        Lip(canvas, face.Grown(-1.5f), round, isOff ? 0.07f : 0.5f);
    }

    /// <summary>An answer on a card: a slip of paper that lights up under the pointer.</summary>
    public static void Answer(SKCanvas canvas, in Look look)
    {
        var isLit = look.State is ControlLook.Highlighted or ControlLook.Pressed;
        var round = Theme.Number("radius.button");
        var face = SKRect.Create(0, look.State == ControlLook.Pressed ? 3 : 0, look.Width, look.Height - 4);
        if (isLit) Halo(canvas, face, round, ThemeColor("lampDeep").Alpha(0.8f), 9);
        Filled(canvas, new(0, 4, look.Width, look.Height), round, ThemeColor(isLit ? "lampDeep" : "paperShade").Shaded(0.35f));
        Filled(canvas, face, round, ThemeColor(isLit ? "lamp" : "paper").Lit(0.5f), ThemeColor(isLit ? "lamp" : "paper"));
        Outlined(canvas, face, round, isLit ? ThemeColor("lampDeep") : ThemeColor("inkSoft").Alpha(0.35f), 1.5f);
    }

    /// <summary>A button that opens a list.</summary>
    public static void DropDown(SKCanvas canvas, in Look look)
    {
        Button(canvas, look with { Style = "secondary", State = look.IsOn ? ControlLook.Highlighted : look.State });
        Icons.Draw(canvas, look.IsOn ? "fold" : "down", look.Width - look.Height / 2, look.Height / 2 - 2, 18, ThemeColor("brassLight"), 2.4f);
    }

    /// <summary>A round button for a single icon. It glows when it is on.</summary>
    public static void Round(SKCanvas canvas, in Look look)
    {
        var box = look.Box;
        var round = look.Height / 2;
        var light = look.State switch { ControlLook.Highlighted => 0.12f, ControlLook.Pressed => -0.1f, _ => 0 };
        if (look.State != ControlLook.Pressed) DropShadow(canvas, box, round, "button");
        var (top, bottom) = look.IsOn ? (ThemeColor("lamp"), ThemeColor("lampDeep")) : (ThemeColor("walnutRaised"), ThemeColor("walnut"));
        Filled(canvas, box, round, Lighter(top, light), Lighter(bottom, light));
        BrassEdge(canvas, box, round, strength: look.State == ControlLook.Disabled ? 0.35f : 1);
    }

    /// <summary>A tab. The selected one glows, with a light along its lower edge.</summary>
    public static void Tab(SKCanvas canvas, in Look look)
    {
        var box = look.Box;
        using (var line = Fill(ThemeColor("walnutLine").Alpha(0.8f))) canvas.DrawRect(0, box.Height - 1, box.Width, 1, line);
        if (look.State is not (ControlLook.Selected or ControlLook.Highlighted)) return;
        var isOn = look.IsOn;
        var glow = ThemeColor("lamp").Alpha(look.IsOn ? 0.25f : 0.12f);
        Inside(canvas, box, 0, () =>
        {
            using var light = Glow(new(box.MidX, box.Bottom), box.Width / 2, glow);
            canvas.DrawCircle(box.MidX, box.Bottom, box.Width / 2, light);
        });
        if (isOn) Filled(canvas, SKRect.Create(14, box.Height - 4, box.Width - 28, 3), 1.5f, ThemeColor("lamp"));
    }

    /// <summary>A switch. When it is on, it is made of brass and has its knob on the right, with a check mark.</summary>
    public static void Switch(SKCanvas canvas, in Look look)
    {
        var box = look.Box;
        var round = look.Height / 2;
        var isOn = look.IsOn;
        if (isOn) Filled(canvas, box, round, ThemeColor("brassDeep"), ThemeColor("brass"));
        else Filled(canvas, box, round, ThemeColor("night"), ThemeColor("walnutDeep"));
        Outlined(canvas, box.Grown(-0.6f), round, isOn ? ThemeColor("brassLight").Alpha(0.6f) : ThemeColor("walnutLine"), 1.2f);
        var knob = SKRect.Create(isOn ? box.Width - box.Height + 4 : 4, 4, box.Height - 8, box.Height - 8);
        DropShadow(canvas, knob, knob.Height / 2, "button");
        Filled(canvas, knob, knob.Height / 2, isOn ? ThemeColor("paper").Lit(0.5f) : ThemeColor("creamFaint"),
            isOn ? ThemeColor("paperShade") : ThemeColor("walnutLine"));
        if (isOn) Icons.Draw(canvas, "check", knob.MidX, knob.MidY, knob.Height * 0.62f, ThemeColor("ink"), 3.2f);
    }

    /// <summary>A text field. Its edge glows while it has the focus.</summary>
    public static void Field(SKCanvas canvas, in Look look)
    {
        BackgroundStyles.Well(canvas, look);
        if (look.IsOn) Outlined(canvas, look.Box.Grown(-0.75f), 10, ThemeColor("lamp"), 1.5f);
        else if (look.State == ControlLook.Highlighted) Outlined(canvas, look.Box.Grown(-0.5f), 10, ThemeColor("brass"), 1);
    }

    /// <summary>The paper knob of a slider.</summary>
    public static void Knob(SKCanvas canvas, in Look look)
    {
        var box = look.Box;
        var round = look.Height / 2;
        if (look.State is ControlLook.Highlighted or ControlLook.Pressed) Halo(canvas, box, round, ThemeColor("lamp").Alpha(0.5f), 6);
        DropShadow(canvas, box, round, "button");
        Filled(canvas, box, round, ThemeColor("paper").Lit(0.5f), ThemeColor("paperShade"));
        Outlined(canvas, box.Grown(-0.75f), round, ThemeColor("brassDeep"), 1.5f);
    }

    /// <summary>The brass scroll bar of a list.</summary>
    public static void Grip(SKCanvas canvas, in Look look) => Filled(canvas, look.Box, MathF.Min(look.Width, look.Height) / 2, look.Or("brass"));

    /// <summary>The dark, rounded background of an amount.</summary>
    public static void Currency(SKCanvas canvas, in Look look)
    {
        Filled(canvas, look.Box, look.Height / 2, new SKColor(0x17, 0x0F, 0x0D, 0xE6));
        BrassEdge(canvas, look.Box, look.Height / 2, 1.2f, 0.8f);
    }

    /// <summary>Draws light on the upper edge.</summary>
    private static void Lip(SKCanvas canvas, SKRect face, float round, float strength)
    {
        var white = SKColors.White.Alpha(strength);
        using var lip = Linear(new(0, face.Top), new(0, face.Top + face.Height * 0.7f), [white, white.WithAlpha(0)]);
        lip.Style = SKPaintStyle.Stroke;
        lip.StrokeWidth = 1.5f;
        canvas.DrawRoundRect(face, round, round, lip);
    }

    private static SKColor Lighter(SKColor color, float by) => by >= 0 ? color.Lit(by) : color.Shaded(-by);
}
