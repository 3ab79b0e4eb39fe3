namespace MORV.Client;

/// <summary>A boss's trick in its health bar. A resting mouse learns what it is.</summary>
public sealed class TrickSign : Component
{
    private readonly Image m_icon = null!;
    private readonly TooltipArea m_tooltip = null!;

    internal void Show(Trick trick)
    {
        m_icon.ApplySprite(trick.Appearance?.SpriteTID ?? tid.NULL);
        m_tooltip.Madlibs.AddArg("NAME", trick.Appearance?.Name).AddWords("DESC", trick.Words);
    }
}
