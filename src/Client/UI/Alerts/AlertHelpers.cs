namespace MORV.Client;

/// <summary>The rules behind badges. They only ask; the areas add theirs in files of their own.</summary>
public static partial class AlertHelpers
{
    /// <summary>The gate of all alerts.</summary>
    public static bool AlertsEnabled() => GameManager.IsUsable
        && RequirementsHelper.TestRequirement(Session.GameSettings.m_alertsEnabledRequirementsTID, new(Session));
}
