namespace MORV.Shared;

/// <summary>Dresses profile and token: an option for each slot named.</summary>
public sealed class ApplyCustomizationOptionRequestMessage
{
    public Dictionary<int, int> SlotOptionDict { get; set; } = [];
    public PlayerCustomizationSettings.CombatantPoseType PoseType { get; set; }

    /// <summary>The hero who is to be the token; 0 for no change.</summary>
    public int CombatantTID { get; set; }
}
