namespace MORV.Client;

// In a tournament, each team faces one of the opponent's teams, and the host's runes are shown next to both.
public partial class CharacterSelectionUI
{
    [FromLayout] private readonly WaveRunesDisplay? m_playerWaveRunes, m_enemyWaveRunes;

    private void ShowWaveRunes()
    {
        m_playerWaveRunes?.Initialize(InitInfo, Shown(m_playerBackLine, m_playerFrontLine));
        m_enemyWaveRunes?.Initialize(InitInfo, Shown(m_enemyFrontLine, m_enemyBackLine));

        static IEnumerable<CombatantInstance?> Shown(params IEnumerable<TeamLine> lines) =>
            lines.SelectMany(line => line.Figures).Select(figure => figure.InitData?.Combatant);
    }

    /// <summary>Closes the screen when a host of the tournament comes or goes.</summary>
    private void OnTournamentHostUpdated()
    {
        if (m_initInfo?.Owner is TournamentEncounterOwner)
            OnCloseClicked();
    }
}
