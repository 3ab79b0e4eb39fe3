namespace MORV.Shared;

/// <summary>What the player has looked at since the last time. A kind without marks is absent.</summary>
[Tagged]
public sealed class MarkSeenRequestMessage
{
    public List<int>? CardsToMarkViewed { get; set; }
    public List<string>? ItemsToMarkViewed { get; set; }
    public List<string>? AvatarKeysToMarkViewed { get; set; }
    public List<int>? AvatarFramesViewed { get; set; }
    public List<int>? BoardDiceViewed { get; set; }
    public List<int>? PlayerTitlesViewed { get; set; }
    public List<int>? TokenBasesViewed { get; set; }
    public List<int>? TokenEffectsViewed { get; set; }
    public List<int>? TokenModelsViewed { get; set; }

    /// <summary>By the hero's inventory id.</summary>
    public Dictionary<string, EquipSlotViewChanges>? EquipSlotsToMarkViewed { get; set; }

    public List<string>? AvailableCombatantLevelUpsToMarkViewed { get; set; }
    public bool BountyBoardViewed { get; set; }

    /// <summary>The empty slots of one hero.</summary>
    public sealed class EquipSlotViewChanges
    {
        public List<int>? GearToMarkViewed { get; set; }

        /// <summary>As <see cref="SkillSaveData.GetSlotAlertID"/> writes them.</summary>
        public List<string>? SkillSlotsToMarkViewed { get; set; }
    }
}
