namespace MORV.Client;

/// <summary>One place in the <see cref="FindAnyItemUI"/>, with a button that goes there, or a lock that explains why the player can't.</summary>
public sealed class FindEntry : Component
{
    [FromLayout] private readonly Label m_nameText = null!;
    [FromLayout] private readonly Image m_image = null!;
    [FromLayout] private readonly SceneObject m_goButton = null!, m_lockedGoButton = null!, m_hereText = null!, m_canAppearLabel = null!;
    [FromLayout] private readonly TooltipArea m_lockedGoButtonTooltip = null!;

    /// <summary>The time until an activity starts again.</summary>
    [FromLayout] private readonly CountdownTimer m_countdownTimerText = null!;

    private Action<FindEntry>? m_onClick;

    public InitData? EntryInitData { get; private set; }

    public void Initialize(InitData initData, Action<FindEntry> onClick)
    {
        EntryInitData = initData;
        m_onClick = onClick;
        Owner.Name = $"{initData.LocationType}";
        Refresh();
    }

    public void Refresh()
    {
        if (EntryInitData is not { } place)
            return;

        m_nameText.SetText(place.Name);
        m_image.ApplySprite(place.SpriteTID);
        m_goButton.IsActive = place.CanGo;
        m_lockedGoButton.IsActive = !place.CanGo && !place.IsHere;
        m_hereText.IsActive = place.IsHere;
        m_lockedGoButtonTooltip.Text = place.FindLocation.GetFindUICantGoToLocationMessage(place.LocationData, place.LocationType);
        m_canAppearLabel.IsActive = place.HasChangingContents;
        RefreshCountdown(place.FindLocation as IFindUIActivity);
    }

    public bool MatchesLocationData(string? otherLocationData) => EntryInitData?.LocationData == otherLocationData;

    public bool MatchesLocationType(FindLocationTypes otherLocationType) => EntryInitData?.LocationType == otherLocationType;

    [FromLayout]
    public void OnEntryClicked()
    {
        // The place may have closed while the player was reading.
        Refresh();
        if (EntryInitData is { CanGo: true })
            m_onClick?.Invoke(this);
        else
            OnLockedClicked();
    }

    protected override void OnDeactivated()
    {
        SpriteHelpers.ClearSprite(m_image);
        m_lockedGoButtonTooltip.Text = null;
    }

    private void RefreshCountdown(IFindUIActivity? activity)
    {
        var isToCome = activity is { IsActiveNow: false };
        m_countdownTimerText.Owner.IsActive = isToCome;
        if (isToCome)
            m_countdownTimerText.SetEndTime(activity!.GetNextStartTime(Session.UtcNow));
    }

    [FromLayout]
    private void OnLockedClicked() => m_lockedGoButtonTooltip.ShowTooltip();

    public sealed record InitData(FindLocationInfo FindLocationInfo, IFindUILocation FindLocation)
    {
        public string LocationData => FindLocationInfo.LocationData;

        public FindLocationTypes LocationType => FindLocationInfo.LocationType;

        public LocalizationText? Name => FindLocation.GetFindUIName(LocationData, LocationType, FindLocationInfo.UseAlternativeName);

        public int SpriteTID => FindLocation.GetFindUISprite(LocationData, LocationType) is not tid.NULL and var own
            ? own
            : FindSettings.Instance.AppearanceOf(LocationType)?.SpriteTID ?? tid.NULL;

        public bool CanGo => !IsHere && FindLocation.CanGoToLocation(LocationData, LocationType);

        public bool IsHere => FindLocation.IsHere;

        /// <summary>Whether the place has changing contents, so that the item may or may not be there.</summary>
        public bool HasChangingContents => Session.Loader.LoadAsset<TemplateObject>(FindLocationInfo.FindLocation)
            is BountyBoardSettings or MORVStoreTemplate { StoreType: StoreTemplate.LayoutType.Rotating };
    }
}
