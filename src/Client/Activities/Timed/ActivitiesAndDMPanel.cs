namespace MORV.Client;

/// <summary>A few tiles that lead straight to what is on: first the activities that run, then the offers that the player has.</summary>
public sealed class ActivitiesAndDMPanel : Component, IOfferTiles
{
    [TemplateIDField] private readonly int m_homeDMFeatureTID;

    /// <summary>Of both kinds together.</summary>
    private readonly int m_maxEntries = 3;

    /// <summary>New offers come up by themselves, but for the hub, where one greets who comes home.</summary>
    private readonly bool m_displaysOffers = true;

    private readonly bool m_showsOnlyPictures;

    private readonly List<HomeDMFeatureEntry> m_dmEntries = [];
    private readonly List<ActivityHUDEntry> m_activityEntries = [];

    /// <summary>What ran when the tiles were made, also without a tile.</summary>
    private List<MORVActivityInstance> m_running = [];

    public bool ShowsOnlyPictures => m_showsOnlyPictures;

    public int EntryCount => m_dmEntries.Count + m_activityEntries.Count;

    /// <summary>On the board, while the token is on its way.</summary>
    public bool DenyEntryClick => Owner.GetAbove<BoardHUDUI>()?.DenyHomeButton == true;

    /// <summary>The old tiles go first: they would take the places of new activities.</summary>
    public void RecreateEntries()
    {
        DestroyEntries();
        CreateActivityEntries();
        CreateOfferEntries();
    }

    public void RecreateActivityEntries()
    {
        DeleteActivityEntries();
        CreateActivityEntries();
    }

    public void RecreateOfferEntries()
    {
        DeleteOfferEntries();
        CreateOfferEntries();
    }

    public void DestroyEntries()
    {
        DeleteActivityEntries();
        DeleteOfferEntries();
    }

    public void PopDMOffers()
    {
        if (OfferManager.Instance.HasUnseenOffers)
            DisplayUnseenDMOffers();
        else
            OfferManager.Instance.NotifyFinishedDisplayingOffers();
    }

    /// <summary>Something may have been bought.</summary>
    public void OnShopUIClosed() => OnOffersUpdated();

    protected override void OnActivated()
    {
        Listen(typeof(ActivityManager), nameof(ActivityManager.OnActivitiesUpdated), RecreateEntries);
        RecreateEntries();
        StartRoutine(FollowClockCR());
        StartRoutine(WaitForOfferManagerCR());
    }

    protected override void OnDeactivated() => DestroyEntries();

    private void OnOffersUpdated()
    {
        RecreateEntries();
        PopDMOffers();
    }

    private void CreateActivityEntries()
    {
        m_running = FindRunning();
        foreach (var activity in m_running)
        {
            if (EntryCount >= m_maxEntries)
                return;
            if (GameObjectPool.GetFromPool<ActivityHUDEntry>(activity.HUDIconTID, Owner) is not { } tile)
                continue;
            tile.Owner.IsActive = true;
            tile.Initialize(activity, this);
            m_activityEntries.Add(tile);
        }
    }

    private static List<MORVActivityInstance> FindRunning()
    {
        var (now, state) = (Session.UtcNow, Session.ActivityState);
        var participant = state.GetEventParticipant();
        return [.. Session.ActivitySettings.Activities
            .Where(entry => entry.Enabled && Session.FeatureFlags.IsFeatureEnabled(entry.FeatureFlag))
            .Select(entry => state.GetActivity(entry.TID)).OfType<MORVActivityInstance>()
            .Where(activity => activity.TestShowOnHudRequirements(participant)
                && activity.CanParticipate(state, now) && activity.IsInActiveTimeRange(now))];
    }

    /// <summary>
    /// The service may tell of a beginning or an end a moment before it has come by the clock here, and tells nothing of what the player
    /// can't join yet.
    /// </summary>
    private IEnumerator FollowClockCR()
    {
        while (true)
        {
            yield return Wait.RealSeconds(1);
            if (ActivityManager.Instance.IsReady && !FindRunning().SequenceEqual(m_running))
                RecreateEntries();
        }
    }

    private void CreateOfferEntries()
    {
        if (!OfferManager.HasInstance)
            return;
        foreach (var offer in OfferManager.Instance.CurrentOffers.Take(m_maxEntries - EntryCount).ToList())
            CreateOfferEntry(offer);
    }

    private void CreateOfferEntry(OfferPopupInitData offer)
    {
        if (GameObjectPool.GetFromPool<HomeDMFeatureEntry>(m_homeDMFeatureTID, Owner) is not { } tile)
            return;
        tile.Owner.IsActive = true;
        tile.Initialize(offer, this);
        m_dmEntries.Add(tile);
    }

    private void DeleteActivityEntries() => GameObjectPool.ReleaseAllToPool(m_activityEntries);

    private void DeleteOfferEntries() => GameObjectPool.ReleaseAllToPool(m_dmEntries);

    /// <summary>The store opens some time after the game has started. Its manager then looks for offers by itself.</summary>
    private IEnumerator WaitForOfferManagerCR()
    {
        while (!OfferManager.HasInstance)
            yield return null;
        Listen(OfferManager.Instance, nameof(OfferManager.OnOffersUpdated), OnOffersUpdated);
        RecreateOfferEntries();
    }

    private void DisplayUnseenDMOffers()
    {
        if (m_displaysOffers)
            OfferManager.Instance.DisplayQueuedOffersDelayedOneFrame();
    }
}
