namespace MORV.Client;

/// <summary>Asks whether the player wants to fight an enemy of the ziggurat that other members are already fighting.</summary>
public sealed class EncounterInProgressUI : DontShowAgainMessageBoxUI
{
    [FromLayout] private readonly EntryListElement? m_anchor;
    [FromLayout] private readonly int m_playerPanelTID;

    private string m_encounterGUID = "";

    /// <param name="onDontShowAgainValue">
    /// Returns whether the player has switched the question off. If so, nothing opens, and <paramref name="ok"/> is called at once.
    /// </param>
    public static EncounterInProgressUI? OKCancel(
        string encounterGUID, Func<bool>? onDontShowAgainValue, Action<bool>? onDontShowAgainAction, Action? ok, Action? cancel = null)
    {
        if (onDontShowAgainValue?.Invoke() == true)
        {
            ok?.Invoke();
            return null;
        }
        var box = UIManager.OpenTracked<EncounterInProgressUI>(MORVUISettings.Instance.EncounterInProgressUITID);
        box?.Initialize(encounterGUID, onDontShowAgainAction, new(box.OkText, ok), new(box.CancelText, cancel));
        return box;
    }

    public void Initialize(string encounterGUID, Action<bool>? onDontShowAgainAction, params ButtonConfig[] buttons)
    {
        m_encounterGUID = encounterGUID;
        Initialize(onDontShowAgainAction, Session.ZigguratSettings.m_stageEncounterInProgressText, null, null, buttons);
        Refresh();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        m_anchor?.ClearEntries();
    }

    private void Refresh()
    {
        m_anchor?.ClearEntries();
        foreach (var playerID in CoreManagers.FindManager<IGuildEvents>()?.GetOtherAttackingPlayers(m_encounterGUID) ?? [])
        {
            if (m_anchor?.AddEntry<PublicPlayerDataPanel>(m_playerPanelTID) is not { } panel)
                break;
            panel.Initialize(playerID);
        }
        PublicPlayerInfoManager.Instance.ForceRequestPlayerPublicData();
    }
}
