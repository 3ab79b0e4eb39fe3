namespace MORV.Client;

/// <summary>An account in the <see cref="TestAccountUI"/>.</summary>
public sealed class TestAccountEntry : Component
{
    [FromLayout] private readonly Label m_name = null!;

    private Action? m_onClicked;

    public void Initialize(TestAccount account, Action onClicked)
    {
        Owner.Name = account.ID;
        m_onClicked = onClicked;
        m_name.SetVerbatim(account.Name);
    }

    [FromLayout]
    private void OnClicked() => m_onClicked?.Invoke();
}
