namespace MORV.Client;

/// <summary>The conditions behind the badges. They change nothing. Each area of the game adds its own in a separate file.</summary>
public static partial class AlertHelpers
{
    /// <summary>Whether alerts are enabled at all.</summary>
    public static bool AlertsEnabled() => GameManager.IsUsable
        && RequirementsHelper.TestRequirement(Session.GameSettings.AlertsEnabledRequirementsTID, new(Session));
}
