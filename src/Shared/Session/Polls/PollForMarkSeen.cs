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

    /// <summary>The SKUs of their bundles.</summary>
    public List<string>? OffersToMarkViewed { get; set; }

    /// <summary>The game never fills it, and the service never heeds it: a purchase isn't the client's to claim.</summary>
    public List<string>? DMOffersToMarkPurchased { get; set; }

    /// <summary>By the hero's inventory id.</summary>
    public Dictionary<string, EquipSlotViewChanges>? EquipSlotsToMarkViewed { get; set; }

    public List<string>? AvailableCombatantLevelUpsToMarkViewed { get; set; }

    /// <summary>The names of kinds of dungeon.</summary>
    public List<string>? DungeonTypeResetViewed { get; set; }

    /// <summary>By group id: seen, or unseen again.</summary>
    public Dictionary<int, bool>? DungeonGroupViewed { get; set; }

    public bool BountyBoardViewed { get; set; }

    public bool AnyMods => BountyBoardViewed || Array.Exists<object?>(
        [
            CardsToMarkViewed, ItemsToMarkViewed, AvatarKeysToMarkViewed, AvatarFramesViewed, BoardDiceViewed, PlayerTitlesViewed,
            TokenBasesViewed, TokenEffectsViewed, TokenModelsViewed, OffersToMarkViewed, DMOffersToMarkPurchased,
            EquipSlotsToMarkViewed, AvailableCombatantLevelUpsToMarkViewed, DungeonTypeResetViewed, DungeonGroupViewed,
        ],
        marks => marks is not null);

    /// <summary>The empty slots of one hero.</summary>
    public sealed class EquipSlotViewChanges
    {
        public List<int>? GearToMarkViewed { get; set; }

        /// <summary>As <see cref="SkillSaveData.GetSlotAlertID"/> writes them.</summary>
        public List<string>? SkillSlotsToMarkViewed { get; set; }
    }
}
