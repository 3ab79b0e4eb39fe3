namespace MORV.Client;

/// <summary>Shows which member has defeated an enemy of the ziggurat.</summary>
public sealed class EnemyDefeatedUI : Component
{
    [FromLayout] private readonly PublicPlayerDataPanel m_playerPanel = null!;

    private string m_encounterGUID = "";

    public static EnemyDefeatedUI? OpenUI(string encounterGUID)
    {
        var screen = UIManager.OpenTracked<EnemyDefeatedUI>(MORVUISettings.Instance.EnemyDefeatedUITID);
        screen?.Initialize(encounterGUID);
        return screen;
    }

    public void Initialize(string encounterGUID)
    {
        m_encounterGUID = encounterGUID;
        Refresh();
    }

    private void Refresh()
    {
        if (m_encounterGUID.Length == 0 || CoreManagers.FindManager<IGuildEvents>() is not { HasZiggurat: true } events)
            return;
        m_playerPanel.Initialize(events.GetPlayerWhoKilledEncounter(m_encounterGUID));
        PublicPlayerInfoManager.Instance.ForceRequestPlayerPublicData();
    }

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}
