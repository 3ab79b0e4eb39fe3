namespace MORV.Client;

/// <summary>The way to the patron levels. While their screen isn't laid out nothing opens, and nobody offers the way.</summary>
public sealed class VipUI : Component
{
    /// <summary>The level that it is to show first.</summary>
    public int FocusLevel { get; private set; }

    public static bool CanOpen => MORVUISettings.Instance.m_vipUITID != tid.NULL;

    public static VipUI? OpenUI(int focusLevel)
    {
        var screen = CanOpen ? UIManager.OpenTracked<VipUI>(MORVUISettings.Instance.m_vipUITID) : null;
        screen?.FocusLevel = focusLevel;
        return screen;
    }
}
