namespace MORV.Client;

/// <summary>The tab for choosing the player's picture. It lists their heroes, followed by pictures made for this purpose.</summary>
public sealed class PlayerAvatarChangeTabContents : Component
{
    private static readonly CombatatantSorter COMBATANT_SORTER = new();
    private static readonly PlayerCustomizationOptionSorter CUSTOMIZATION_OPTION_SORTER = new();

    [FromLayout] private readonly Image m_squarePlayerAvatarImage = null!, m_nonSquarePlayerAvatarImage = null!, m_avatarFrameImage = null!;
    [FromLayout] private readonly Sprite? m_defaultPlayerSprite;
    [FromLayout] private readonly SceneObject m_avatarEntryContent = null!;
    [FromLayout] private readonly Label m_avatarNameText = null!, m_lockedMessageText = null!;
    [FromLayout, TemplateIDField] private readonly int m_avatarEntry;
    [FromLayout] private readonly CoreButton m_confirmButton = null!, m_confirmLockedButton = null!;
    [FromLayout] private readonly TooltipArea? m_lockedConfirmButtonTooltip;

    private readonly List<PlayerAvatarEntry> m_avatarEntries = [];
    private readonly List<CombatantTemplate> m_cachedUnlockedCombatantAvatars = [];
    private readonly List<PlayerCustomizationOptionTemplate> m_cachedUnlockedAvatars = [], m_cachedLockedAvatars = [];

    /// <summary>The address of each picture by its key.</summary>
    private IReadOnlyDictionary<string, string> m_avatarKeyToURL = new Dictionary<string, string>();

    private PlayerAvatarEntry? m_selectedAvatar;

    /// <summary>Null if none is selected.</summary>
    public PlayerAvatarEntry? SelectedAvatar
    {
        get => m_selectedAvatar;
        set
        {
            m_selectedAvatar?.Selected = false;
            m_selectedAvatar = value;
            m_selectedAvatar?.Selected = true;
        }
    }

    public LocalizationText? SelectedAvatarDisplayName => m_selectedAvatar?.DisplayName;

    private static string CurrentKey => MORVUserManager.Instance?.GetLocalPlayerHandleAvatarKey() ?? "";

    public void Refresh()
    {
        CacheAvatars();
        ClearAllAvatarEntries();
        PlayerHandle.GetAvatarImages(refresh: false, OnAvatarImages);
        SetAvatarImageByKey(CurrentKey is { Length: > 0 } key ? key : m_avatarEntries.FirstOrDefault()?.Key, forceRefresh: true);
        m_avatarFrameImage.ApplySprite(Session.SelectedAvatarFrameSpriteTID);
        UpdateConfirmButton();
    }

    public void ToggleConfirmButton(bool isUsable)
    {
        m_confirmButton.Owner.IsActive = isUsable;
        m_confirmLockedButton.Owner.IsActive = !isUsable;
    }

    public void OnConfirmClicked()
    {
        ToggleConfirmButton(false);
        ApplySelectedAvatar();
    }

    /// <summary>Does nothing if the selected picture is locked.</summary>
    public void ApplySelectedAvatar()
    {
        if (m_selectedAvatar is { IsUnlocked: true, Key: { Length: > 0 } key })
            DoSetAvatar(key);
    }

    public void ClearAllAvatarEntries()
    {
        SelectedAvatar = null;
        GameObjectPool.ReleaseAllToPool(m_avatarEntries);
    }

    public void SetAvatarImageByKey(string? avatarKey, bool forceRefresh)
    {
        var entry = avatarKey is null ? null : m_avatarEntries.Find(entry => entry.Key == avatarKey);
        if (entry == m_selectedAvatar && !forceRefresh)
            return;

        SelectedAvatar = entry;
        var sprite = entry is null ? null : MORVUserManager.LoadAvatarSpriteLocallyByKey(entry.Key);
        MORVUserManager.SetAvatarSprite(m_squarePlayerAvatarImage, m_nonSquarePlayerAvatarImage, sprite ?? m_defaultPlayerSprite);
        m_avatarNameText.SetText(SelectedAvatarDisplayName);
        if (entry is null)
            ToggleConfirmButton(false);
    }

    public void DoSetAvatar(string selectedAvatarKey) => PlayerDataManager.Instance.ApplyCustomizationOption(
        new() { [Session.PlayerCustomizationSettings.m_avatarSlotTID] = MORVUserManager.GetAvatarTIDForKey(selectedAvatarKey) }, tid.NULL,
        PlayerCustomizationSettings.CombatantPoseType.NotSet, () => OnAvatarSet(selectedAvatarKey),
        new AlwaysReloadNetworkErrorHandler(() => DoSetAvatar(selectedAvatarKey)));

    protected override void OnCreated()
    {
        m_confirmButton.Clicked += OnConfirmClicked;
        m_confirmLockedButton.Refused += () => m_lockedConfirmButtonTooltip?.ShowTooltip();
    }

    protected override void OnActivated()
    {
        Listen(typeof(PlayerAvatarEntry), nameof(PlayerAvatarEntry.OnClicked), OnPlayerAvatarClicked);
        Refresh();
    }

    protected override void OnDeactivated()
    {
        if (GameManager.IsUsable)
            m_avatarEntries.ForEach(entry => PlayerDataManager.Instance.MarkAvatarSeen(entry.Key ?? ""));
        ClearAllAvatarEntries();
    }

    private void CacheAvatars()
    {
        m_cachedUnlockedCombatantAvatars.Clear();
        m_cachedUnlockedCombatantAvatars.AddRange(Session.GetHeroesForProfile().Select(hero => hero.Template));
        m_cachedUnlockedCombatantAvatars.Sort(COMBATANT_SORTER);

        var options = CustomizationOptions.ForSlot(Session.PlayerCustomizationSettings.m_avatarSlotTID).ToLookup(option => option.IsUnlocked(Session));
        foreach (var (list, isUnlocked) in new[] { (m_cachedUnlockedAvatars, true), (m_cachedLockedAvatars, false) })
        {
            list.Clear();
            list.AddRange(options[isUnlocked]);
            list.Sort(CUSTOMIZATION_OPTION_SORTER);
        }
    }

    /// <summary>
    /// Usually called at once. If the list arrives late, the tab may already be hidden or filled by an earlier answer, and nothing is selected
    /// until the player clicks a picture.
    /// </summary>
    private void OnAvatarImages(IReadOnlyDictionary<string, string> images)
    {
        if (!IsLive)
            return;
        m_avatarKeyToURL = images;
        ClearAllAvatarEntries();
        m_cachedUnlockedCombatantAvatars.ForEach(hero => CreateEntry(hero, isUnlocked: true, vipLevel: 0, null));
        m_cachedUnlockedAvatars.ForEach(option => CreateEntry(option, isUnlocked: true, vipLevel: 0, option));
        m_cachedLockedAvatars.ForEach(option => CreateEntry(option, isUnlocked: false, option.m_vipLevel, option));
    }

    private void CreateEntry(IHasAvatarIcon avatar, bool isUnlocked, int vipLevel, PlayerCustomizationOptionTemplate? option)
    {
        if (DisplayDataUtils.GetIcon(avatar.GetAvatarSpriteTID()) is null
            || GameObjectPool.GetFromPool<PlayerAvatarEntry>(m_avatarEntry, m_avatarEntryContent) is not { } entry)
            return;
        var url = m_avatarKeyToURL.GetValueOrDefault(avatar.GetAvatarKey(), "");
        entry.Initialize(new(avatar, url), isUnlocked, vipLevel, option);
        entry.Owner.IsActive = true;
        m_avatarEntries.Add(entry);
    }

    private void OnPlayerAvatarClicked(PlayerAvatarEntry entry)
    {
        SetAvatarImageByKey(entry.Key, forceRefresh: false);
        UpdateConfirmButton();
    }

    private void UpdateConfirmButton()
    {
        var isUnlocked = m_selectedAvatar is { IsUnlocked: true };
        ToggleConfirmButton(isUnlocked && m_selectedAvatar!.Key != CurrentKey);
        m_lockedConfirmButtonTooltip?.Text = m_selectedAvatar is null ? null
            : isUnlocked ? Session.LocSettings.CustomizationOptionAlreadyAppliedText
            : Session.LocSettings.CustomizationOptionLockedText;

        var option = AssetCacher.Instance.CacheAsset<PlayerCustomizationOptionTemplate>(m_selectedAvatar?.PlayerCustomizationOptionTID ?? tid.NULL);
        m_lockedMessageText.Owner.IsActive = m_selectedAvatar is { IsUnlocked: false } && !(option?.m_lockedMessage).IsNullOrEmpty();
        if (m_lockedMessageText.Owner.IsActive)
            m_lockedMessageText.SetText(option!.m_lockedMessage);
    }

    /// <summary>Also changes the picture of the player's handle, because that is what other players see.</summary>
    private void OnAvatarSet(string selectedAvatarKey)
    {
        LocalPlayerHandle.SetPlayerHandle(null, selectedAvatarKey, null, null);
        if (IsLive)
            UpdateConfirmButton();
    }
}

public static class ProfileHeroes
{
    extension(GameSession session)
    {
        /// <summary>The player's own heroes who have a picture, each listed once. They can be used as a profile picture and on the token.</summary>
        public IEnumerable<(CombatantSaveData SaveData, CombatantTemplate Template)> GetHeroesForProfile() =>
            from hero in session.Combatants.Where(hero => hero is { m_unlocked: true, IsMercenary: false }).DistinctBy(hero => hero.CombatantTID)
            where hero.CombatantTID != tid.NULL
            let template = session.Loader.LoadAsset<CombatantTemplate>(hero.CombatantTID)
            where template is not null && template.GetAvatarSpriteTID() != tid.NULL
            select (hero, template);
    }
}
