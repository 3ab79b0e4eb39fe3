namespace MORV.Client;

/// <summary>Replaces a login provider's sign-in: the developer selects a test account.</summary>
public sealed class TestAccountUI : Component
{
    /// <summary>A path instead of a setting, because the screen may be needed before any settings are loaded.</summary>
    private const string LAYOUT = "screens/Login/TestAccountUI";

    [FromLayout] private readonly Label m_provider = null!;
    [FromLayout] private readonly EntryListElement m_accounts = null!;
    [FromLayout] private readonly int m_entryTID;

    private Action<TestAccount?>? m_onChosen;

    /// <param name="onChosen">Receives null if no account was selected.</param>
    public static void OpenUI(AuthenProvider provider, IReadOnlyList<TestAccount> accounts, Action<TestAccount?> onChosen)
    {
        if (UIManager.Instance.OpenUI<TestAccountUI>(AssetFactory.Instance.FindID(LAYOUT)) is { } screen)
            screen.Initialize(provider, accounts, onChosen);
        else
            onChosen(null);
    }

    /// <summary>Lets the waiting sign-in continue, however the screen was closed.</summary>
    protected override void OnDeactivated() => Tell(null);

    private void Initialize(AuthenProvider provider, IReadOnlyList<TestAccount> accounts, Action<TestAccount?> onChosen)
    {
        m_onChosen = onChosen;
        m_provider.SetMadlibArgs("NAME", new Verbatim(provider.GetDescription()));
        m_accounts.ClearEntries();
        foreach (var account in accounts)
            m_accounts.AddEntry<TestAccountEntry>(m_entryTID)!.Initialize(account, () => Choose(account));
    }

    [FromLayout]
    private void OnCancelClicked() => Choose(null);

    private void Choose(TestAccount? account)
    {
        Tell(account);
        UIManager.CloseUI(this);
    }

    private void Tell(TestAccount? account)
    {
        var waiting = m_onChosen;
        m_onChosen = null;
        waiting?.Invoke(account);
    }
}
