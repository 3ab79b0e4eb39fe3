using CombatantData = MORV.Shared.TournamentCombatRecord.CombatantData;

namespace MORV.Client;

public partial class CharacterEntry
{
    /// <summary>Whom an entry shows, and which of its parts it hides. Of a hero, a fighter or a record it has at least one.</summary>
    public class EntryInitData
    {
        /// <summary>A hero, or an enemy of a wave.</summary>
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

        /// <summary>Somebody who was made already, such as a fighter of a battle.</summary>
        public EntryInitData(
            CombatantInstance combatant, bool showLockedState = false, CharacterEntryUIElementsFlags hideFlags = default,
            EventParticipant? participant = null, IReadOnlyList<ItemSaveData>? inventory = null,
            IReadOnlyList<AddedStatsData>? addedStats = null, bool isRecommended = false)
            : this(showLockedState, hideFlags, participant, inventory, addedStats, isRecommended)
        {
            (Combatant, SaveData) = (combatant, combatant.SaveData);
            IsDead = combatant is { StatsContainer: not null, CurrentHealth: < 1 };
            RefreshPower();
        }

        /// <summary>Of whom only a record is left.</summary>
        public EntryInitData(
            CombatantData record, bool showLockedState = false, CharacterEntryUIElementsFlags hideFlags = default,
            EventParticipant? participant = null, IReadOnlyList<ItemSaveData>? inventory = null,
            IReadOnlyList<AddedStatsData>? addedStats = null, bool isRecommended = false)
            : this(showLockedState, hideFlags, participant, inventory, addedStats, isRecommended) =>
            (Record, IsDead) = (record, record.m_dead);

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

        /// <summary>For its stats and its power. One that was made here never fights.</summary>
        public CombatantInstance? Combatant { get; private set; }

        public CombatantData? Record { get; }

        /// <summary>Under which the hero's stats are worked out.</summary>
        public EventParticipant? Participant { get; }

        /// <summary>The items from which it takes its own.</summary>
        public IReadOnlyList<ItemSaveData>? Inventory { get; private set; }

        public IReadOnlyList<AddedStatsData>? AddedStats { get; }
        public bool ShowLockedState { get; }
        public CharacterEntryUIElementsFlags ElementHideFlags { get; }
        public bool IsRecommended { get; }

        /// <summary>A tier of talent points: who has all of them gets its badge. 0 for none.</summary>
        public int AdditionalDescriptorInfo { get; }

        /// <summary>At which everybody fights here, and so is shown; null: each at its own.</summary>
        public SerializedProgressionState? FixedLevel { get; }

        /// <summary>The wave or side that it belongs to, on screens that show several.</summary>
        public int WaveIndex { get; set; }

        public int Power { get; private set; }
        public bool IsDead { get; set; }
        public bool Locked => SaveData is { m_unlocked: false };

        public CombatantTemplate? Template =>
            Combatant?.Template ?? (Record is null ? null : Session.Loader.LoadAsset<CombatantTemplate>(Record.m_tid));

        /// <summary>The hero as the record stands now, with its wounds.</summary>
        public void RecreateCombatantInstance()
        {
            if (SaveData is null)
                return;
            Combatant = CreateWithHealth(Combatant?.OriginalStartingHealthPerc ?? 1);
            RefreshPower();
        }

        /// <summary>The same hero with its wounds, which the entry itself shows only in the bar. Null: it has no record.</summary>
        public CombatantInstance? CreateWithCurrentHealth() => CreateWithHealth(SaveData?.HealthLeft ?? 1);

        public void RefreshPower() => Power = Combatant?.PowerRating ?? 0;

        /// <summary>Answers of the service replace records, so the session is asked anew.</summary>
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

        public void Clear() => (SaveData, Combatant) = (null, null);

        /// <summary>The player has the shards for it. A hero without a price only waits to be taken.</summary>
        public bool CanUnlock()
        {
            var hero = Template;
            var cost = hero?.GetUnlockCost(Session.Loader);
            return cost is not { CostCount: > 0 } || cost.CanPurchase(Session, ownShards: hero!.m_associatedCurrency);
        }

        private CombatantInstance? CreateWithHealth(float health)
        {
            var progress = FixedLevel is null ? SaveData?.Progress : new(FixedLevel);
            return CombatantInstance.CreateUICombatant(Session, SaveData, progress, Participant, Inventory, AddedStats, health);
        }
    }
}
