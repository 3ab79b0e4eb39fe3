namespace MORV.Client;

/// <summary>A few tiles that lead to what is currently available: first the active activities, then the player's offers.</summary>
public sealed class ActivitiesAndDMPanel : Component, IOfferTiles
{
    [FromLayout, TemplateIDField] private readonly int m_homeDMFeatureTID;

    /// <summary>The maximum number of tiles, of both kinds together.</summary>
    [FromLayout] private readonly int m_maxEntries = 3;

    [FromLayout] private readonly bool m_showsOnlyPictures;

    private readonly List<HomeDMFeatureEntry> m_dmEntries = [];
    private readonly List<ActivityHUDEntry> m_activityEntries = [];

    /// <summary>All activities that were active when the tiles were created, even those without a tile.</summary>
    private List<MORVActivityInstance> m_running = [];

    public bool ShowsOnlyPictures => m_showsOnlyPictures;

    public int EntryCount => m_dmEntries.Count + m_activityEntries.Count;

    /// <summary>Whether clicks are ignored, because a turn on the board isn't finished yet.</summary>
    public bool DenyEntryClick => Owner.GetAbove<BoardHUDUI>()?.DenyHomeButton == true;

    /// <summary>Recreates all tiles. The old ones are released first, because they'd count towards the maximum.</summary>
    public void RecreateEntries()
    {
        DestroyEntries();
        CreateActivityEntries();
        CreateOfferEntries();
    }

    [PublicAPI]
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
            OfferManager.Instance.DisplayQueuedOffersDelayedOneFrame();
        else
            OfferManager.Instance.NotifyFinishedDisplayingOffers();
    }

    /// <summary>Updates the offers, because something may have been bought.</summary>
    [PublicAPI]
    public void OnShopUIClosed() => OnOffersUpdated();

    public void CreateActivityEntries()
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

    public void CreateOfferEntries()
    {
        if (!OfferManager.HasInstance)
            return;
        foreach (var offer in OfferManager.Instance.CurrentOffers.Take(m_maxEntries - EntryCount).ToList())
            CreateOfferEntry(offer);
    }

    public void CreateOfferEntry(OfferPopupInitData offer)
    {
        if (GameObjectPool.GetFromPool<HomeDMFeatureEntry>(m_homeDMFeatureTID, Owner) is not { } tile)
            return;
        tile.Owner.IsActive = true;
        tile.Initialize(offer, this);
        m_dmEntries.Add(tile);
    }

    public void DeleteActivityEntries() => GameObjectPool.ReleaseAllToPool(m_activityEntries);

    public void DeleteOfferEntries() => GameObjectPool.ReleaseAllToPool(m_dmEntries);

    /// <summary>
    /// Waits for the offer manager, which is created some time after the game has started. It has to look for offers now: if they were found
    /// only with the next poll, the hub would already have greeted the player without them.
    /// </summary>
    public IEnumerator WaitForOfferManagerCR()
    {
        while (!OfferManager.HasInstance)
            yield return null;
        Listen(OfferManager.Instance, nameof(OfferManager.OnOffersUpdated), OnOffersUpdated);
        OfferManager.Instance.UpdateCurrentOffers(force: false);
        RecreateOfferEntries();
    }

    public void OnOffersUpdated()
    {
        RecreateEntries();
        PopDMOffers();
    }

    protected override void OnActivated()
    {
        Listen(typeof(ActivityManager), nameof(ActivityManager.OnActivitiesUpdated), RecreateEntries);
        RecreateEntries();
        StartRoutine(FollowClockCR());
        StartRoutine(WaitForOfferManagerCR());
    }

    protected override void OnDeactivated() => DestroyEntries();

    private static List<MORVActivityInstance> FindRunning()
    {
        var now = Session.UtcNow;
        var state = Session.ActivityState;
        var participant = state.GetEventParticipant();
        return [.. Session.ActivitySettings.Activities
            .Where(entry => entry.Enabled && Session.FeatureFlags.IsFeatureEnabled(entry.FeatureFlag))
            .Select(entry => state.GetActivity(entry.TID)).OfType<MORVActivityInstance>()
            .Where(activity => activity.TestShowOnHudRequirements(participant)
                && activity.CanParticipate(state, now) && activity.IsInActiveTimeRange(now))];
    }

    /// <summary>
    /// Updates the tiles when an activity begins or ends by the local clock. The service may report this slightly too early, and doesn't
    /// report activities at all that the player can't join yet.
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
}
