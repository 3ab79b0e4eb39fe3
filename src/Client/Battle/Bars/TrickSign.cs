namespace MORV.Client;

/// <summary>The icon of a boss's trick in its health bar. Hovering explains the trick.</summary>
public sealed class TrickSign : Component
{
    [FromLayout] private readonly Image m_icon = null!;
    [FromLayout] private readonly TooltipArea m_tooltip = null!;

    internal void Show(Trick trick)
    {
        m_icon.ApplySprite(trick.Appearance?.SpriteTID ?? tid.NULL);
        m_tooltip.Madlibs.AddArg("NAME", trick.Appearance?.Name).AddWords("DESC", trick.Words);
    }
}
