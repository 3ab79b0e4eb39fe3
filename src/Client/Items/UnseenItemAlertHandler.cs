namespace MORV.Client;

/// <summary>The alerts for unseen items, by inventory id. Viewing the badge doesn't end an alert, because the bag marks items as seen.</summary>
public sealed class UnseenItemAlertHandler : MappedAlertHandlerT<string>
{
    private readonly HashSet<string> m_unseenItems = [];
    private readonly List<string> m_existingKeys = [];

    public override string AlertName => "UnseenItem";

    public override void Initialize()
    {
        PlayerDataManager.OnUnseenItemsChanged += UpdateState;
        Session.OnItemCacheUpdated += UpdateState;
        UpdateState();
    }

    public override void Reset() => UpdateState();

    public override void MarkViewed(string? key)
    {
    }

    private void UpdateState()
    {
        m_unseenItems.Clear();
        PlayerDataManager.Instance.GetUnseenItems(m_unseenItems);
        m_existingKeys.Clear();
        m_existingKeys.AddRange(DataToAlertActive.Keys);
        m_existingKeys.ForEach(id => SetAlertActive(id, false));
        foreach (var id in m_unseenItems)
            SetAlertActive(id, true);
    }
}
