namespace MORV.Shared;

/// <summary>Applies options to the slots of the player's profile and board token.</summary>
public sealed class ApplyCustomizationOptionRequestMessage
{
    public Dictionary<int, int> SlotOptionDict { get; set; } = [];
    public PlayerCustomizationSettings.CombatantPoseType PoseType { get; set; }

    /// <summary>The hero to use as the token; 0 for no change.</summary>
    public int CombatantTID { get; set; }
}
