namespace MORV.Shared;

/// <summary>What the player has looked at since the last poll. Null means nothing.</summary>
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

    /// <summary>The SKUs of the offers' bundles.</summary>
    public List<string>? OffersToMarkViewed { get; set; }

    /// <summary>Never set by the game and ignored by the service, because a client can't be trusted to report purchases.</summary>
    public List<string>? DMOffersToMarkPurchased { get; set; }

    /// <summary>By the inventory ids of the heroes.</summary>
    public Dictionary<string, EquipSlotViewChanges>? EquipSlotsToMarkViewed { get; set; }

    public List<string>? AvailableCombatantLevelUpsToMarkViewed { get; set; }

    /// <summary>The names of dungeon types.</summary>
    public List<string>? DungeonTypeResetViewed { get; set; }

    /// <summary>By group id. False marks a group as unseen again.</summary>
    public Dictionary<int, bool>? DungeonGroupViewed { get; set; }

    public bool BountyBoardViewed { get; set; }

    [PublicAPI]
    public bool AnyMods => BountyBoardViewed || Array.Exists<object?>(
        [
            CardsToMarkViewed, ItemsToMarkViewed, AvatarKeysToMarkViewed, AvatarFramesViewed, BoardDiceViewed, PlayerTitlesViewed,
            TokenBasesViewed, TokenEffectsViewed, TokenModelsViewed, OffersToMarkViewed, DMOffersToMarkPurchased,
            EquipSlotsToMarkViewed, AvailableCombatantLevelUpsToMarkViewed, DungeonTypeResetViewed, DungeonGroupViewed,
        ],
        marks => marks is not null);

    /// <summary>The empty slots of a hero.</summary>
    public sealed class EquipSlotViewChanges
    {
        public List<int>? GearToMarkViewed { get; set; }

        /// <summary>In the format of <see cref="SkillSaveData.GetSlotAlertID"/>.</summary>
        public List<string>? SkillSlotsToMarkViewed { get; set; }
    }
}
