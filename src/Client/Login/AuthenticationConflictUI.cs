namespace MORV.Client;

/// <summary>This device holds one game and the login has brought another: the player sees both, and goes on with one.</summary>
public sealed class AuthenticationConflictUI : Component
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(AuthenticationConflictUI));

    private readonly SaveDataDisplay m_oldDataDisplay = null!;
    private readonly SaveDataDisplay m_newDataDisplay = null!;

    public Action? OnChooseOldData { get; private set; }

    public Action? OnChooseNewData { get; private set; }

    /// <returns>Null: it can't be opened.</returns>
    public static AuthenticationConflictUI? OpenUI(
        int uiTID, ConflictData newData, Action? chooseNewData, ConflictData oldData, Action? chooseOldData)
    {
        var screen = UIManager.ShuttingDown ? null : UIManager.Instance.OpenUI<AuthenticationConflictUI>(uiTID);
        screen?.Initialize(newData, chooseNewData, oldData, chooseOldData);
        return screen;
    }

    public void Initialize(ConflictData newData, Action? chooseNewData, ConflictData oldData, Action? chooseOldData)
    {
        sm_log.Status($"The player chooses between the profiles {oldData.PID} and {newData.PID}");
        m_newDataDisplay.Initialize(newData);
        m_oldDataDisplay.Initialize(oldData);
        (OnChooseNewData, OnChooseOldData) = (chooseNewData, chooseOldData);
    }

    private void OnChooseOldDataClicked() => Choose(OnChooseOldData);

    private void OnChooseNewDataClicked() => Choose(OnChooseNewData);

    private void Choose(Action? choice)
    {
        (OnChooseNewData, OnChooseOldData) = (null, null);
        choice?.Invoke();
        UIManager.CloseUI(this);
    }
}
