namespace MORV.Client;

// The data that an entry shows.
public sealed partial class TokenModelBaseEntry
{
    public interface ITokenModelBaseInitData
    {
        [PublicAPI]
        bool CanEquipToSlot(int slotTID);

        Sprite? GetSelectionSprite();

        /// <summary>Replaces the contents of the list.</summary>
        void GetSupportedPoses(List<int> poses);

        /// <summary>The id of the option or of the hero.</summary>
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

        /// <summary>Returns the option's avatar picture if it has one, and otherwise the picture of its appearance.</summary>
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
