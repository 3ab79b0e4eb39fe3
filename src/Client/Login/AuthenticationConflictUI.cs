namespace MORV.Client;

/// <summary>
/// Shown if a login has brought a different saved game than the one on this device. The player sees both, and selects the one to continue.
/// </summary>
public sealed class AuthenticationConflictUI : Component
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(AuthenticationConflictUI));

    [FromLayout] private readonly SaveDataDisplay m_oldDataDisplay = null!;
    [FromLayout] private readonly SaveDataDisplay m_newDataDisplay = null!;

    public Action? OnChooseOldData { get; private set; }

    public Action? OnChooseNewData { get; private set; }

    /// <returns>Null if the screen can't be opened.</returns>
    public static AuthenticationConflictUI? OpenUI(
        int uiTID, ConflictData newData, Action? chooseNewData, ConflictData oldData, Action? chooseOldData)
    {
        var screen = UIManager.ShuttingDown ? null : UIManager.Instance.OpenUI<AuthenticationConflictUI>(uiTID);
        screen?.Initialize(newData, chooseNewData, oldData, chooseOldData);
        return screen;
    }

    public void Initialize(ConflictData newData, Action? chooseNewData, ConflictData oldData, Action? chooseOldData)
    {
        sm_log.Status($"The player has to choose between the profiles {oldData.PID} and {newData.PID}");
        m_newDataDisplay.Initialize(newData);
        m_oldDataDisplay.Initialize(oldData);
        OnChooseNewData = chooseNewData;
        OnChooseOldData = chooseOldData;
    }

    [FromLayout]
    public void OnChooseOldDataClicked() => Choose(OnChooseOldData);

    [FromLayout]
    public void OnChooseNewDataClicked() => Choose(OnChooseNewData);

    private void Choose(Action? choice)
    {
        OnChooseNewData = null;
        OnChooseOldData = null;
        choice?.Invoke();
        UIManager.CloseUI(this);
    }
}
