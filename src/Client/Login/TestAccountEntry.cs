namespace MORV.Client;

/// <summary>One account of a <see cref="TestAccountUI"/>.</summary>
public sealed class TestAccountEntry : Component
{
    private readonly Label m_name = null!;

    private Action? m_onClicked;

    public void Initialize(TestAccount account, Action onClicked)
    {
        (Owner.Name, m_onClicked) = (account.ID, onClicked);
        m_name.SetVerbatim(account.Name);
    }

    private void OnClicked() => m_onClicked?.Invoke();
}
