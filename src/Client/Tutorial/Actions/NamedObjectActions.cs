namespace MORV.Client;

/// <summary>Covers the screen except for some elements, while its step runs.</summary>
public sealed class NamedObjectOverlayAction : OverlayAction
{
    /// <summary>The overlay, or 0 for none. Without one, the elements only have to exist, and nothing is blocked.</summary>
    [TemplateIDField] private readonly int m_overlayPrefab;
    [TagField] private readonly string m_parentTag = "";
    private readonly List<string> m_objectsToHighlight = [];
    [NonSerialized] private SceneObject? m_overlayInstance;

    protected override bool ShowsOverlay => false;

    public IEnumerable<string> ObjectsToHighlight => m_objectsToHighlight.Where(name => name != "");

    public override bool CanStart(EventParticipant participant, out string failReason) => this.CanFindAll(ObjectsToHighlight, out failReason);

    public override bool StartAction(EventParticipant participant)
    {
        Ui.LayoutNow();
        m_overlayInstance = m_overlayInstance.OrNone()
            ?? TutorialHelpers.Place(AssetCacher.Instance.InstantiateGameObject(m_overlayPrefab), TutorialHelpers.FindParent(m_parentTag));
        return this.ForEach(participant, ObjectsToHighlight, it => m_overlayInstance?.Get<TutorialVeil>()?.Light(it));
    }

    public override void CleanUp(EventParticipant participant)
    {
        TutorialHelpers.DespawnOverlay(m_overlayInstance);
        m_overlayInstance = null;
    }
}

/// <summary>Deactivates elements permanently. It can't activate any, because inactive elements can't be found by their names.</summary>
public sealed class NamedObjectActiveAction : StatefulAction
{
    private readonly List<string> m_objectsToHighlight = [];
    private readonly bool m_isActive;

    public IEnumerable<string> ObjectsToHighlight => m_objectsToHighlight.Where(name => name != "");

    public override bool CanStart(EventParticipant participant, out string failReason) => this.CanFindAll(ObjectsToHighlight, out failReason);

    public override bool StartAction(EventParticipant participant)
    {
        Ui.LayoutNow();
        return this.ForEach(participant, ObjectsToHighlight, it => UIUtils.SetActive(it, m_isActive));
    }
}

/// <summary>Scrolls a list until an item is in the centre.</summary>
public sealed class ScrollToItem : OverlayAction
{
    private readonly string m_scrollRectName = "", m_scrollToItemName = "";
    private readonly float m_scrollTime;
    private readonly bool m_showOverlay;
    [NonSerialized] private ScrollView? m_scrollRect;
    [NonSerialized] private bool m_scrollingInProgress;

    public string ScrollRectName => m_scrollRectName;

    protected override bool ShowsOverlay => m_showOverlay;

    public override bool CanStart(EventParticipant participant, out string failReason)
    {
        failReason = (NamedObject.GetNamedObject(m_scrollRectName), NamedObject.GetNamedObject(m_scrollToItemName)) switch
        {
            (null, _) => AddTypeName($"Cannot find {m_scrollRectName}"),
            ({ } list, _) when list.GetBelow<ScrollView>() is null => AddTypeName($"{m_scrollRectName} has no ScrollRect"),
            (_, null) => AddTypeName($"Cannot find {m_scrollToItemName}"),
            (_, { Box: null }) => AddTypeName($"{m_scrollToItemName} has no RectTransform"),
            _ => "",
        };
        return failReason == "";
    }

    public override bool StartAction(EventParticipant participant)
    {
        var list = NamedObject.GetNamedObject(m_scrollRectName);
        var item = NamedObject.GetNamedObject(m_scrollToItemName);
        m_scrollRect = list?.GetBelow<ScrollView>();
        var missing = list is null ? $"{m_scrollRectName} not found"
            : m_scrollRect is null ? $"{m_scrollRectName} has no ScrollRect"
            : item is null ? $"{m_scrollToItemName} not found"
            : item.Box is null ? $"{m_scrollToItemName} has no RectTransform"
            : null;
        if (missing is not null)
        {
            LogError(participant, missing);
            return false;
        }
        m_scrollingInProgress = true;
        m_scrollRect.ScrollToItem(item!.Box, m_scrollTime, onComplete: OnScrollComplete);
        return base.StartAction(participant);
    }

    /// <summary>Also succeeds if the list has been closed, because the scrolling never ends then.</summary>
    public override ActionResult CheckResult(EventParticipant participant) =>
        SucceededWhen(!m_scrollingInProgress || m_scrollRect is not { IsLive: true });

    public override void CleanUp(EventParticipant participant)
    {
        m_scrollRect = null;
        m_scrollingInProgress = false;
        base.CleanUp(participant);
    }

    public void OnScrollComplete() => m_scrollingInProgress = false;
}

internal static class NamedObjectActionExtensions
{
    public static bool CanFindAll(this StatefulAction action, IEnumerable<string> names, out string failReason)
    {
        var missing = names.FirstOrDefault(name => NamedObject.GetNamedObject(name) is null);
        failReason = missing is null ? "" : action.AddTypeName($"{missing} not found");
        return missing is null;
    }

    /// <returns>False if one of them no longer exists.</returns>
    public static bool ForEach(this StatefulAction action, EventParticipant participant, IEnumerable<string> names, Action<SceneObject> use)
    {
        foreach (var name in names)
        {
            if (NamedObject.GetNamedObject(name) is not { } it)
            {
                action.LogError(participant, $"{name} not found");
                return false;
            }
            use(it);
        }
        return true;
    }
}
