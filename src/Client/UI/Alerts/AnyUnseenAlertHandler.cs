namespace MORV.Client;

/// <summary>On while anything of its kind is unseen. Looking at the badge doesn't end it; looking at the things does.</summary>
public abstract class AnyUnseenAlertHandler : BasicAlertHandler
{
    protected static PlayerDataManager Player => PlayerDataManager.Instance;

    protected abstract bool IsAnyUnseen { get; }

    public override void Initialize() => UpdateState();

    public override void Reset() => UpdateState();

    public override void MarkViewed(object? optionalData)
    {
    }

    protected void UpdateState() => SetAlertActive(null, IsAnyUnseen);
}
