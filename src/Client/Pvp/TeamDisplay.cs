using CombatantData = MORV.Shared.TournamentCombatRecord.CombatantData;

namespace MORV.Client;

/// <summary>Shows a player's team, or several teams that fight one after another. Empty places can be marked.</summary>
public sealed class TeamDisplay : Component
{
    /// <summary>The font sizes of the names. Three teams are shown so small that they need larger ones.</summary>
    private const float NAME_SIZE = 15, NAME_SIZE_OF_THREE = 21;

    /// <summary>One anchor for each team.</summary>
    [FromLayout] private readonly List<SceneObject> m_teamWaveAnchors = [];

    [FromLayout] private readonly Label? m_teamPowerText;

    [FromLayout, TemplateIDField] private readonly int m_teamMemberEntryTID;
    [FromLayout, TemplateIDField] private readonly int m_emptyEntryTID;
    [FromLayout] private readonly bool m_hideEmptyPositions;

    /// <summary>The horizontal positions of a team's figures, relative to its middle. If empty, the anchors arrange them.</summary>
    [FromLayout] private readonly List<float> m_feet = [];

    /// <summary>The lines between the back and the front line. The first is for a back line of one hero, the second for two.</summary>
    [FromLayout] private readonly List<SceneObject> m_verticalBars = [];

    private readonly List<CharacterEntry> m_team = [];
    private readonly List<SceneObject> m_emptyEntries = [];

    /// <summary>Replaces the default click action, which shows the hero's details.</summary>
    public Action<CharacterEntry>? CharacterEntryClickOverride { get; set; }

    /// <summary>Called when a hero is held. Null if there is no such action.</summary>
    public Action? CharacterEntryClickAndHoldOverride { get; set; }

    /// <summary>Scales the distances between the figures, but not their size, because there may be another row above.</summary>
    public float Spread
    {
        get;
        set
        {
            foreach (var member in m_team.Select(figure => figure.Owner).Concat(m_emptyEntries))
                member.Box!.AnchoredPosition *= value / field;
            field = value;
        }
    } = 1;

    /// <param name="team">If null, nobody is shown, and the power is 0.</param>
    /// <param name="waveCount">The maximum number of teams.</param>
    /// <param name="isPvP">Whether to show the heroes' stars. They are always shown for defence teams.</param>
    /// <param name="onlyFaces">Whether the team's items aren't known. A click then shows no stats, because they would be too low.</param>
    public void Initialize(CombatTeam? team, int waveCount, bool isPvP, bool onlyFaces = false)
    {
        Clear();
        ShowPower(team?.GetTeamPower(Session) ?? 0);
        if (team is null)
            return;

        var heroes = team.GetCombatantsInDisplayOrder(Session);
        var size = Session.GameSettings.MaxTeamSize;
        var backLine = 0;
        for (var slot = 0; slot < waveCount * size; slot++)
        {
            if (heroes.ElementAtOrDefault(slot) is { } hero)
            {
                backLine += slot < Session.GameSettings.PlayerBacklineCount ? 1 : 0;
                AddHero(team, hero, slot, isPvP || team is PvPDefenseTeam, onlyFaces);
            }
            else if (!m_hideEmptyPositions)
            {
                Place(CreateEmptyEntry(GetWaveAnchor(slot / size)), slot);
            }
        }
        RefreshVerticalBar(m_hideEmptyPositions ? backLine : Session.GameSettings.PlayerBacklineCount);
        MakeRoom(waveCount > 2 ? NAME_SIZE_OF_THREE : NAME_SIZE);
    }

    /// <summary>Shows this power instead of the one calculated from the shown heroes.</summary>
    public void ShowPower(int power) => m_teamPowerText.SetMadlibArgs("AMT", power);

    public void Clear()
    {
        GameObjectPool.ReleaseAllToPool(m_team);
        GameObjectPool.ReleaseAllToPool(m_emptyEntries);
    }

    /// <summary>Returns the heroes who are shown. An element is null if only the hero's record is known.</summary>
    [PublicAPI]
    public List<CombatantInstance?> GetTeam() => m_team.ConvertAll(entry => entry.InitData?.Combatant);

    /// <summary>Returns the heroes who are shown. An element is null for a hero of another team, or if only the hero's record is known.</summary>
    public List<CombatantInstance?> GetTeam(int teamIndex) =>
        m_team.ConvertAll(entry => entry.InitData?.WaveIndex == teamIndex ? entry.InitData.Combatant : null);

    /// <returns>Null if the layout has no such team.</returns>
    public SceneObject? GetWaveAnchor(int waveIndex) => m_teamWaveAnchors.ElementAtOrDefault(waveIndex);

    /// <summary>Adds a mark for an empty place.</summary>
    public SceneObject? CreateEmptyEntry(SceneObject? anchor)
    {
        if (GameObjectPool.GetFromPool(m_emptyEntryTID, anchor) is not { } mark)
            return null;
        mark.Box.FullReset();
        mark.IsActive = true;
        m_emptyEntries.Add(mark);
        return mark;
    }

    /// <summary>Shows the line between the back and the front line.</summary>
    /// <param name="backLineCount">The number of places in the back line. If 0, there is no line.</param>
    public void RefreshVerticalBar(int backLineCount)
    {
        foreach (var (index, bar) in m_verticalBars.Index())
            bar.IsActive = index == backLineCount - 1;
    }

    /// <summary>Shows the hero's details. The default click action.</summary>
    public void OnEnemyTeamMemberEntryClicked(CharacterEntry entry) => InCombatCharacterInspectorUI.OpenUI(entry);

    protected override void OnDeactivated() => Clear();

    private void AddHero(CombatTeam team, CombatantSaveData hero, int slot, bool showsStars, bool onlyFace)
    {
        var wave = slot / Session.GameSettings.MaxTeamSize;
        if (GameObjectPool.GetFromPool<CharacterEntry>(m_teamMemberEntryTID, GetWaveAnchor(wave)) is not { } entry)
            return;
        var hides = CharacterEntryUIElementsFlagsHelpers.FromBools(false, hideShards: !showsStars, hideAlerts: true, hideHealth: true, false);
        var data = onlyFace
            ? new CharacterEntry.EntryInitData(new CombatantData(hero), hideFlags: hides)
            : new(hero, hideFlags: hides, inventory: team.Inventory);
        data.WaveIndex = wave;
        m_team.Add(entry);
        entry.Owner.Box.FullReset();
        Place(entry.Owner, slot);
        entry.Initialize(data, CharacterEntryClickOverride ?? OnEnemyTeamMemberEntryClicked, CharacterEntryClickAndHoldOverride);
        entry.Owner.IsActive = true;
    }

    private void Place(SceneObject? member, int slot)
    {
        if (m_feet is not [])
            member?.Box!.AnchoredPosition = new(m_feet[slot % m_feet.Count] * Spread, 0);
    }

    private void MakeRoom(float nameSize)
    {
        foreach (var place in m_emptyEntries)
            place.GetBelow<Label>()?.MaxFontSize = nameSize;
        if (m_feet is [] || m_team is [])
            return;
        var scale = m_team.GroupBy(figure => figure.InitData!.WaveIndex).Min(row => FigureRow.GetScale(
            [.. row.Select(figure => (Foot: figure.ObjectTransform!.AnchoredPosition.X / Spread, figure.Reach)).OrderBy(figure => figure.Foot)]));
        foreach (var figure in m_team)
        {
            figure.SetFigureScale(scale);
            figure.SetNameSize(nameSize);
        }
    }
}
