using CombatantData = MORV.Shared.TournamentCombatRecord.CombatantData;

namespace MORV.Client;

public partial class CharacterEntry
{
    /// <summary>What an entry shows, and which of its parts are hidden. There is always save data, a combatant or a combat record.</summary>
    public class EntryInitData
    {
        /// <summary>For a hero, or an enemy of a wave.</summary>
        public EntryInitData(
            CombatantSaveData saveData, bool showLockedState = false, CharacterEntryUIElementsFlags hideFlags = default,
            EventParticipant? participant = null, IReadOnlyList<ItemSaveData>? inventory = null,
            IReadOnlyList<AddedStatsData>? addedStats = null, bool isRecommended = false, int additionalDescriptorInfo = tid.NULL,
            SerializedProgressionState? fixedLevel = null)
            : this(showLockedState, hideFlags, participant, inventory, addedStats, isRecommended)
        {
            SaveData = saveData;
            AdditionalDescriptorInfo = additionalDescriptorInfo;
            FixedLevel = fixedLevel;
            RecreateCombatantInstance();
        }

        /// <summary>For an existing combatant, such as a fighter in a battle.</summary>
        public EntryInitData(
            CombatantInstance combatant, bool showLockedState = false, CharacterEntryUIElementsFlags hideFlags = default,
            EventParticipant? participant = null, IReadOnlyList<ItemSaveData>? inventory = null,
            IReadOnlyList<AddedStatsData>? addedStats = null, bool isRecommended = false)
            : this(showLockedState, hideFlags, participant, inventory, addedStats, isRecommended)
        {
            Combatant = combatant;
            SaveData = combatant.SaveData;
            IsDead = combatant is { StatsContainer: not null, CurrentHealth: < 1 };
            RefreshPower();
        }

        /// <summary>For a combatant of whom only a record is left.</summary>
        public EntryInitData(
            CombatantData record, bool showLockedState = false, CharacterEntryUIElementsFlags hideFlags = default,
            EventParticipant? participant = null, IReadOnlyList<ItemSaveData>? inventory = null,
            IReadOnlyList<AddedStatsData>? addedStats = null, bool isRecommended = false)
            : this(showLockedState, hideFlags, participant, inventory, addedStats, isRecommended)
        {
            Record = record;
            IsDead = record.IsDead;
        }

        private EntryInitData(
            bool showLockedState, CharacterEntryUIElementsFlags hideFlags, EventParticipant? participant,
            IReadOnlyList<ItemSaveData>? inventory, IReadOnlyList<AddedStatsData>? addedStats, bool isRecommended)
        {
            ShowLockedState = showLockedState;
            ElementHideFlags = hideFlags;
            Participant = participant;
            Inventory = inventory;
            AddedStats = addedStats;
            IsRecommended = isRecommended;
        }

        public CombatantSaveData? SaveData { get; private set; }

        /// <summary>Used for the stats and the power. If it was created here, it never fights.</summary>
        public CombatantInstance? Combatant { get; private set; }

        public CombatantData? Record { get; }

        /// <summary>The participant for whom the hero's stats are calculated.</summary>
        public EventParticipant? Participant { get; }

        /// <summary>The items among which the hero's own are found.</summary>
        public IReadOnlyList<ItemSaveData>? Inventory { get; private set; }

        public IReadOnlyList<AddedStatsData>? AddedStats { get; }
        public bool ShowLockedState { get; }
        public CharacterEntryUIElementsFlags ElementHideFlags { get; }
        public bool IsRecommended { get; }

        /// <summary>A tier of talent points. Heroes who have all of them get its badge. 0 for none.</summary>
        public int AdditionalDescriptorInfo { get; }

        /// <summary>The level at which all heroes fight here, and are therefore shown; null for each hero's own.</summary>
        public SerializedProgressionState? FixedLevel { get; }

        /// <summary>The wave or side to which the combatant belongs, on screens that show several.</summary>
        public int WaveIndex { get; set; }

        public int Power { get; private set; }
        public bool IsDead { get; set; }
        public bool Locked => SaveData is { m_unlocked: false };

        public CombatantTemplate? Template =>
            Combatant?.Template ?? (Record is null ? null : Session.Loader.LoadAsset<CombatantTemplate>(Record.TID));

        /// <summary>Creates the combatant again from the current save data, with the same starting health as before.</summary>
        public void RecreateCombatantInstance()
        {
            if (SaveData is null)
                return;
            var progress = FixedLevel is null ? SaveData.Progress : new(FixedLevel);
            Combatant = CombatantInstance.CreateUICombatant(
                Session, SaveData, progress, Participant, Inventory, AddedStats, Combatant?.OriginalStartingHealthPerc ?? 1);
            RefreshPower();
        }

        public void RefreshPower() => Power = Combatant?.PowerRating ?? 0;

        /// <summary>Gets the save data from the session again, because the service's answers replace it.</summary>
        public void RefreshSaveData()
        {
            if (SaveData is null)
                return;
            SaveData = Session.GetCombatantSaveData(SaveData.InventoryID);
            RecreateCombatantInstance();
        }

        public void UpdateInventory(IReadOnlyList<ItemSaveData> items)
        {
            if (SaveData is null)
                return;
            Inventory = items;
            RecreateCombatantInstance();
        }

        [PublicAPI]
        public void Clear()
        {
            SaveData = null;
            Combatant = null;
        }

        /// <summary>Whether the player has the shards to unlock the hero. A hero without a price can always be unlocked.</summary>
        public bool CanUnlock()
        {
            var hero = Template;
            var cost = hero?.GetUnlockCost(Session.Loader);
            return cost is not { CostCount: > 0 } || cost.CanPurchase(Session, ownShards: hero!.m_associatedCurrency);
        }
    }
}
