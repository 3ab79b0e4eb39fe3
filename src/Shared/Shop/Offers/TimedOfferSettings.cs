namespace MORV.Shared;

/// <summary>How often the player is shown offers.</summary>
[DataSheetObject(AllFields = true)]
public sealed class TimedOfferSettings
{
    /// <summary>The first look for offers after the start needn't wait for the cooldown.</summary>
    public bool m_loginOverride;

    /// <summary>The seconds between two looks for offers.</summary>
    public int m_displayCooldown;

    /// <summary>Below 1: none are shown.</summary>
    public int m_numDisplay = 1;

    public bool LoginOverride => m_loginOverride;
    public int DisplayCooldown => m_displayCooldown;
    public int NumDisplay => m_numDisplay;
}
