namespace MORV.Client;

public abstract partial class InventoryItemEntry
{
    /// <summary>Everything that a tile shows. It outlives the tile, which a list hands on when it scrolls away.</summary>
    public sealed class EntryInitData
    {
        private readonly Action<EntryInitData>? m_onClicked;

        /// <param name="saveData">Null: an empty slot.</param>
        /// <param name="canEquip">Of an item: by the hero who is shown. Of an empty slot: it is open.</param>
        public EntryInitData(ItemSaveData? saveData, bool canEquip, bool hideLevel)
        {
            SaveData = saveData;
            CanEquip = canEquip;
            HideLevel = hideLevel;
            InventorySectionEquippable = canEquip;
            ItemTemplate = saveData?.GetTemplate(Session.Loader);
            RecreateInstance();
        }

        /// <summary>For a row of the inventory.</summary>
        public EntryInitData(
            ItemSaveData? saveData, bool canEquip, bool hideLevel, AlertGroupID alertGroup, Action<EntryInitData>? onClicked,
            int inventorySectionIndex, bool inventorySectionEquippable)
            : this(saveData, canEquip, hideLevel)
        {
            (AlertGroup, m_onClicked) = (alertGroup, onClicked);
            (InventorySectionIndex, InventorySectionEquippable) = (inventorySectionIndex, inventorySectionEquippable);
        }

        /// <summary>For a hero's slot.</summary>
        public EntryInitData(
            int skillTID, int parentIndex, int slotIndex, CombatantSaveData? notificationCombatant, bool canEquip, ItemSaveData? saveData,
            ISlotInfo? slotInfo, bool hideLevel, Action<EntryInitData>? onClicked, int inventorySectionIndex = MORVConsts.INVALID_INDEX,
            bool inventorySectionEquippable = true, AlertGroupID alertGroup = AlertGroupID.Off)
            : this(saveData, canEquip, hideLevel, alertGroup, onClicked, inventorySectionIndex, inventorySectionEquippable)
        {
            SkillTID = skillTID;
            ParentIndex = parentIndex;
            SlotIndex = slotIndex;
            SlotInfo = slotInfo;
            NotificationCombatant = notificationCombatant;
            RecreateInstance();
        }

        /// <summary>The skill that the slot belongs to; 0 for gear.</summary>
        public int SkillTID { get; }

        /// <summary>The skill's place among the hero's; -1: none.</summary>
        public int ParentIndex { get; }

        public int SlotIndex { get; }

        /// <summary>Of the inventory's sections; -1: it lies in none.</summary>
        public int InventorySectionIndex { get; } = MORVConsts.INVALID_INDEX;

        public bool InventorySectionEquippable { get; }

        /// <summary>Whose alerts its badge shows.</summary>
        public CombatantSaveData? NotificationCombatant { get; }

        public bool CanEquip { get; }
        public ItemSaveData? SaveData { get; }
        public InventoryItemTemplate? ItemTemplate { get; }
        public ItemInstance? Instance { get; private set; }
        public ISlotInfo? SlotInfo { get; }
        public bool Highlighted { get; set; }
        public bool Checked { get; set; }
        public bool GrayedOut { get; set; }
        public bool HideLevel { get; }
        public bool EnableSellLock { get; set; }

        /// <summary>It says who wears it.</summary>
        public bool EnableEquippedHero { get; set; }

        public AlertGroupID AlertGroup { get; } = AlertGroupID.Off;

        /// <summary>An empty slot that isn't open yet.</summary>
        public bool IsLocked => SaveData is null && !CanEquip;

        /// <summary>The same slot with another item, or with the new record of the same.</summary>
        public EntryInitData With(ItemSaveData? item) =>
            new(SkillTID, ParentIndex, SlotIndex, NotificationCombatant, CanEquip, item, SlotInfo, hideLevel: false, null);

        public void RecreateInstance() => Instance = ItemInstance.Create(ItemTemplate, ParentIndex, SlotIndex, SaveData, null, Session);

        /// <summary>What nobody handles is looked at by itself.</summary>
        public void ItemClicked()
        {
            if (m_onClicked is not null)
                m_onClicked(this);
            else if (ItemTemplate is not null)
                InventoryItemInspectorUI.OpenUI(ItemTemplate, SaveData);
        }

        /// <summary>By inventory id. One item in two slots is neither before nor after itself, but it isn't the same either.</summary>
        public int CompareTo(EntryInitData? other)
        {
            if (other is null)
                return -1;
            var order = string.Compare(SaveData?.InventoryID, other.SaveData?.InventoryID, StringComparison.CurrentCulture);
            return order != 0 ? order : IsSameSlot(other) ? 0 : 1;
        }

        public bool IsSameSlot(EntryInitData? other) => other is not null && IsSameSlot(other.SlotInfo);

        public bool IsSameSlot(ISlotInfo? slotInfo) => ReferenceEquals(SlotInfo, slotInfo);

        public bool ContainsDescriptor(int descriptorTID) => ItemTemplate?.ContainsDescriptor(descriptorTID) == true;

        /// <summary>A stat that is still locked doesn't count. Of an amulet all that its bonuses may give counts.</summary>
        public bool ContainsStat(int statTID)
        {
            if (SaveData is not { } item)
                return false;
            if (item.AmuletData is null)
                return item.StatBonuses.Exists(bonus => bonus.StatTID == statTID && (bonus.Primary || bonus.UpgradeCount > 0));

            List<StatModification> given = [];
            foreach (var talent in item.GetAmuletBonusTalentTIDs(null, Session, appliedTalentsOnly: false) ?? [])
            {
                Session.Loader.LoadAsset<TalentTemplate>(talent)
                    ?.GetStatMods(given, item.Progress, null, StatModification.Source.Talent);
            }
            return given.Exists(modification => modification.StatTID == statTID);
        }
    }
}
