namespace MORV.Client;

public abstract partial class InventoryItemEntry
{
    /// <summary>All data that a tile shows. It outlives the tile, which the list reuses for another item when it scrolls out of view.</summary>
    public sealed class EntryInitData
    {
        private Action<EntryInitData>? m_onClicked;

        /// <param name="saveData">Null for an empty slot.</param>
        /// <param name="canEquip">For an item, whether the hero who is shown can wear it. For an empty slot, whether it is unlocked.</param>
        public EntryInitData(ItemSaveData? saveData, bool canEquip, bool hideLevel)
        {
            SaveData = saveData;
            CanEquip = canEquip;
            HideLevel = hideLevel;
            InventorySectionEquippable = canEquip;
            ItemTemplate = saveData?.GetTemplate(Session.Loader);
            RecreateInstance();
        }

        /// <summary>Creates the data for a row of the inventory.</summary>
        public EntryInitData(
            ItemSaveData? saveData, bool canEquip, bool hideLevel, AlertGroupID alertGroup, Action<EntryInitData>? onClicked,
            int inventorySectionIndex, bool inventorySectionEquippable)
            : this(saveData, canEquip, hideLevel)
        {
            AlertGroup = alertGroup;
            m_onClicked = onClicked;
            InventorySectionIndex = inventorySectionIndex;
            InventorySectionEquippable = inventorySectionEquippable;
        }

        /// <summary>Creates the data for a hero's slot.</summary>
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

        /// <summary>The skill that the slot belongs to. 0 for gear.</summary>
        public int SkillTID { get; private set; }

        /// <summary>The index of that skill among the hero's skills. -1 if there is none.</summary>
        public int ParentIndex { get; }

        public int SlotIndex { get; private set; }

        /// <summary>The index of the inventory section that contains the item. -1 if there is none.</summary>
        public int InventorySectionIndex { get; private set; } = MORVConsts.INVALID_INDEX;

        public bool InventorySectionEquippable { get; private set; }

        /// <summary>The hero whose alerts the badge shows.</summary>
        public CombatantSaveData? NotificationCombatant { get; private set; }

        public bool CanEquip { get; private set; }
        public ItemSaveData? SaveData { get; private set; }
        public InventoryItemTemplate? ItemTemplate { get; private set; }
        public ItemInstance? Instance { get; private set; }
        public ISlotInfo? SlotInfo { get; private set; }
        public bool Highlighted { get; set; }
        public bool Checked { get; set; }
        public bool GrayedOut { get; set; }
        public bool HideLevel { get; private set; }
        public bool EnableSellLock { get; set; }

        /// <summary>Whether the tile shows who is wearing the item.</summary>
        public bool EnableEquippedHero { get; set; }

        public AlertGroupID AlertGroup { get; private set; } = AlertGroupID.Off;

        /// <summary>Whether this is an empty slot that isn't unlocked yet.</summary>
        public bool IsLocked => SaveData is null && !CanEquip;

        /// <summary>Returns the same slot with another item, or with the item's new record.</summary>
        public EntryInitData With(ItemSaveData? item) =>
            new(SkillTID, ParentIndex, SlotIndex, NotificationCombatant, CanEquip, item, SlotInfo, hideLevel: false, null);

        public void RecreateInstance() => Instance = ItemInstance.Create(ItemTemplate, ParentIndex, SlotIndex, SaveData, null, Session);

        /// <summary>Turns the data into that of an empty, unlocked slot.</summary>
        [PublicAPI]
        public void Clear()
        {
            SkillTID = tid.NULL;
            SlotIndex = 0;
            InventorySectionIndex = MORVConsts.INVALID_INDEX;
            InventorySectionEquippable = true;
            NotificationCombatant = null;
            CanEquip = true;
            SaveData = null;
            ItemTemplate = null;
            Instance = null;
            SlotInfo = null;
            Highlighted = false;
            Checked = false;
            GrayedOut = false;
            HideLevel = false;
            EnableSellLock = false;
            EnableEquippedHero = false;
            AlertGroup = AlertGroupID.Off;
            m_onClicked = null;
        }

        /// <summary>Calls the click handler. Without one, the item's inspector opens.</summary>
        public void ItemClicked()
        {
            if (m_onClicked is not null)
                m_onClicked(this);
            else if (ItemTemplate is not null)
                InventoryItemInspectorUI.OpenUI(ItemTemplate, SaveData);
        }

        /// <summary>Compares by inventory id. The same item in two slots isn't equal, although neither comes before the other.</summary>
        [PublicAPI]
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

        /// <summary>Whether the item adds to a stat. Locked stats of gear don't count, but all bonuses that an amulet can have do.</summary>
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
