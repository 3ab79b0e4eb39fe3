namespace MORV.Client;

/// <summary>One picture in the grid: one of the player's heroes, or a picture made for this purpose, which may be locked.</summary>
public sealed class PlayerAvatarEntry : SelectableLookEntry
{
    [FromLayout] private readonly Image m_nonSquareIcon = null!, m_squareIcon = null!;
    [FromLayout] private readonly Image m_nonSquareIconGreyscale = null!, m_squareIconGreyscale = null!;
    [FromLayout] private readonly SceneObject m_loading = null!, m_vipBadge = null!, m_lockAnchor = null!, m_alertAnchor = null!;
    [FromLayout] private readonly Label m_vipLevelLabel = null!;

    private PlayerHandleAvatarInfo? m_avatarInfo;
    private int m_vipLevel;

    /// <summary>Null for a hero.</summary>
    private PlayerCustomizationOptionTemplate? m_optionTemplate;

    static PlayerAvatarEntry() => AppStatics.OnReset(() => OnClicked = null);

    public static event Action<PlayerAvatarEntry>? OnClicked;

    public string? Key => m_avatarInfo?.Key;

    public LocalizationText? DisplayName => m_avatarInfo?.DisplayName;

    public Sprite? Icon => m_avatarInfo?.Icon;

    /// <summary>0 for a hero.</summary>
    public int PlayerCustomizationOptionTID => m_optionTemplate?.TID ?? tid.NULL;

    public bool IsUnlocked { get; private set; }

    /// <summary>Whether a higher patron level would unlock the picture.</summary>
    public bool IsVIPUnlockable => !IsUnlocked && Session.UserSaveData.VipProgression.Level < m_vipLevel;

    public void Initialize(PlayerHandleAvatarInfo avatar, bool isUnlocked, int vipLevel, PlayerCustomizationOptionTemplate? option)
    {
        m_avatarInfo?.Dispose();
        m_avatarInfo = avatar;
        IsUnlocked = isUnlocked;
        m_vipLevel = vipLevel;
        m_optionTemplate = option;
        m_vipBadge.IsActive = m_lockAnchor.IsActive = Selected = false;
        MORVUserManager.SetAvatarSprite(m_squareIcon, m_nonSquareIcon, null, addedCheck: false);
        MORVUserManager.SetAvatarSprite(m_squareIconGreyscale, m_nonSquareIconGreyscale, null, addedCheck: false);
        m_loading.IsActive = true;
        m_alertAnchor.IsActive = PlayerDataManager.Instance.IsAvatarUnseen(avatar.Key);
        m_vipLevelLabel.SetMadlibArgs("AMT", vipLevel);
        avatar.LoadImage(() =>
        {
            if (m_avatarInfo == avatar)
                ShowPicture();
        });
    }

    [FromLayout]
    public void OnIconButtonClicked()
    {
        if (m_avatarInfo is null)
            return;
        m_alertAnchor.IsActive = false;
        OnClicked?.Invoke(this);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_avatarInfo?.Dispose();
        m_avatarInfo = null;
    }

    private void ShowPicture()
    {
        m_loading.IsActive = false;
        MORVUserManager.SetAvatarSprite(m_squareIcon, m_nonSquareIcon, Icon);
        MORVUserManager.SetAvatarSprite(m_squareIconGreyscale, m_nonSquareIconGreyscale, Icon, addedCheck: !IsUnlocked);
        m_lockAnchor.IsActive = !IsUnlocked;
        m_vipBadge.IsActive = IsVIPUnlockable;
    }
}
