namespace MORV.Client;

/// <summary>An alert that is on while anything of its kind is unseen. Viewing the badge doesn't turn it off.</summary>
public abstract class AnyUnseenAlertHandler : BasicAlertHandler
{
    protected static PlayerDataManager Player => PlayerDataManager.Instance;

    protected abstract bool IsAnyUnseen { get; }

    public override void Initialize() => UpdateState();

    public override void Reset() => UpdateState();

    public void UpdateState() => SetAlertActive(null, IsAnyUnseen);

    public override void MarkViewed(object? optionalData)
    {
    }
}
