namespace MORV.Client;

/// <summary>The tab with the frames for the player's picture. Expired frames aren't offered.</summary>
public sealed class AvatarFrameTabContents : CustomizationOptionPicker
{
    [FromLayout] private readonly Image m_playerAvatarImage = null!, m_avatarFrameImage = null!;
    [FromLayout] private readonly Label m_avatarNameText = null!;
    [FromLayout, TemplateIDField] private readonly int m_avatarFrameEntryTID;

    [PublicAPI] public bool IsSelectedFrameSaved => IsSelectedEntrySaved;

    protected override int EntryTID => m_avatarFrameEntryTID;

    protected override int SlotTID => Session.PlayerCustomizationSettings.m_avatarFrameSlotTID;

    protected override int OptionInUseTID => Session.AvatarFrameCustomizationOptionTID;

    public override void Refresh()
    {
        RefreshAvatarDisplay();
        base.Refresh();
    }

    protected override void MarkSeen(int optionTID) => PlayerDataManager.Instance.MarkAvatarFrameSeen(optionTID);

    protected override bool IsOffered(PlayerCustomizationOptionTemplate option) => !option.IsExpired(Session);

    protected override void ShowSelection()
    {
        if (SelectedOption?.Appearance is { } look)
            m_avatarFrameImage.ApplySprite(look.SpriteTID);
    }

    protected override (LocalizationText Text, MadlibBlock? Madlibs)? GetMessageForUnlocked() =>
        (SelectedEntry as AvatarFrameEntryVisual)?.GetExpirationSeasonIndex() is { } season and not AvatarFrameEntryVisual.NO_SEASON
            ? (Session.LocSettings.AvatarFrameExpirationText, MadlibBlock.With("AMT", season))
            : null;

    private void RefreshAvatarDisplay()
    {
        if (MORVUserManager.GetPlayerAvatarInfo(Session.AvatarCustomizationOptionTID) is not { } avatar)
            return;
        m_playerAvatarImage.ApplySprite(avatar.GetAvatarSpriteTID());
        m_avatarNameText.SetText(avatar.GetAvatarDisplayName());
    }
}
