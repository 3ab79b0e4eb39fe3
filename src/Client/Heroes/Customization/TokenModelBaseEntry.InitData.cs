namespace MORV.Client;

// What an entry shows, and how it behaves.
public sealed partial class TokenModelBaseEntry
{
    public interface ITokenModelBaseInitData
    {
        bool CanEquipToSlot(int slotTID);

        Sprite? GetSelectionSprite();

        /// <summary>Fills the list anew.</summary>
        void GetSupportedPoses(List<int> poses);

        /// <summary>Of the option or of the hero.</summary>
        int GetOptionTID();

        int GetVIPLevel();

        bool IsUnseen();

        void MarkSeen();

        bool IsUnlocked();
    }

    public sealed class PlayerCustomizationOptionInitData(PlayerCustomizationOptionTemplate template) : ITokenModelBaseInitData
    {
        public PlayerCustomizationOptionTemplate Template => template;

        public Sprite? CachedSprite { get; private set; }

        public bool CanEquipToSlot(int slotTID) => Session.PlayerCustomizationSettings.GetSlotForType(template.m_type) == slotTID;

        /// <summary>Only a profile picture has one of its own; a figure shows that of its look.</summary>
        public Sprite? GetSelectionSprite() => CachedSprite ??= DisplayDataUtils.GetIcon(
            template.GetAvatarSpriteTID() is not tid.NULL and var avatar ? avatar : template.Appearance?.SpriteTID ?? tid.NULL);

        public void GetSupportedPoses(List<int> poses)
        {
            poses.Clear();
            if (template.m_type is PlayerCustomizationOptionTypeBoardTokenModel model)
                poses.Add(model.m_poseID);
        }

        public int GetOptionTID() => template.TID;

        public int GetVIPLevel() => template.m_vipLevel;

        public bool IsUnseen() => PlayerDataManager.Instance.IsTokenModelUnseen(template.TID);

        public void MarkSeen() => PlayerDataManager.Instance.MarkTokenModelSeen(template.TID);

        public bool IsUnlocked() => template.IsUnlocked(Session);
    }

    public sealed class CombatantTokenModelInitData(CombatantSaveData saveData, CombatantTemplate template) : ITokenModelBaseInitData
    {
        private static readonly PlayerCustomizationSettings.CombatantPoseType[] sm_poseTypes =
        [
            PlayerCustomizationSettings.CombatantPoseType.Default, PlayerCustomizationSettings.CombatantPoseType.MaxLevel,
            PlayerCustomizationSettings.CombatantPoseType.NotSet,
        ];

        public CombatantSaveData SaveData => saveData;

        public CombatantTemplate Template => template;

        public Sprite? CachedSprite { get; private set; }

        public bool CanEquipToSlot(int slotTID) => slotTID == Session.PlayerCustomizationSettings.m_boardTokenModelSlotTID;

        public Sprite? GetSelectionSprite() => CachedSprite ??= DisplayDataUtils.GetIcon(template.GetAvatarSpriteTID());

        public void GetSupportedPoses(List<int> poses)
        {
            poses.Clear();
            poses.AddRange(
                from type in sm_poseTypes
                let pose = Session.PlayerCustomizationSettings.GetCombatantPoseByType(type)
                where pose is not null && saveData.Progress.m_level >= pose.m_unlocklevel
                select pose.m_poseID);
        }

        public int GetOptionTID() => saveData.CombatantTID;

        public int GetVIPLevel() => 0;

        public bool IsUnseen() => PlayerDataManager.Instance.IsTokenModelUnseen(saveData.CombatantTID);

        public void MarkSeen() => PlayerDataManager.Instance.MarkTokenModelSeen(saveData.CombatantTID);

        public bool IsUnlocked() => Session.GetOwnedHero(saveData.CombatantTID) is not null;
    }
}
