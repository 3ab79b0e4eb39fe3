namespace MORV.Client;

/// <summary>Shows the usual entry of a reward with its name below.</summary>
public sealed class LabeledEntryVisual : EntryVisual
{
    [FromLayout] private readonly SceneObject m_entryAnchor = null!;
    [FromLayout] private readonly Label m_labelText = null!;

    private EntryVisual? m_entry;

    public override Animator? Animator => Owner.Get<Animator>();

    public override void Initialize(DisplayInfo? displayInfo, string? uiMarker, Action<EntryVisual>? overrideClickAction = null)
    {
        base.Initialize(displayInfo, uiMarker, overrideClickAction);
        if (displayInfo is not MORVDisplayInfo info)
            return;

        m_labelText.SetText(info.Name);
        GameObjectPool.ReleaseToPool(m_entry);
        m_entry = GameObjectPool.GetFromPool<EntryVisual>(info.GetScaledEntryTID(), m_entryAnchor);
        m_entry?.ObjectTransform.FullReset();
        m_entry?.Initialize(info, uiMarker);
        m_entry?.Owner.IsActive = true;
    }

    [PublicAPI]
    public void SetLabelMadlibArgs(string argumentName, LocalizationText text, bool refresh = true) =>
        m_labelText.SetMadlibArgs(argumentName, text, refresh);

    public override void DefaultClickAction()
    {
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        GameObjectPool.ReleaseToPool(m_entry);
        m_entry = null;
    }
}
