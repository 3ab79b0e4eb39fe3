namespace MORV.Shared;

/// <summary>How often offers are shown to the player.</summary>
[DataSheetObject(AllFields = true)]
public sealed class TimedOfferSettings : AutoPropertyBase
{
    /// <summary>Whether the first check for offers after the start of the game ignores the cooldown.</summary>
    private readonly bool m_loginOverride;

    /// <summary>The number of seconds between two checks for offers.</summary>
    private readonly int m_displayCooldown;

    /// <summary>How many offers are shown. Below 1, there are none.</summary>
    private readonly int m_numDisplay = 1;

    public bool LoginOverride => m_loginOverride;
    public int DisplayCooldown => m_displayCooldown;
    public int NumDisplay => m_numDisplay;
}
