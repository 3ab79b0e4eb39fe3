namespace MORV.Client;

// Moving heroes with two clicks, and the enemies on the other side.
public sealed partial class TwilightHallsCharacterSelectionUI
{
    /// <summary>The inventory id of the hero clicked first. The list's row isn't stored, because rows are created and removed.</summary>
    private string? m_selectedHero;

    public override void EntryClicked(CharacterEntry entry) => OnEntrySelected(entry);

    public override void CacheUpdated() => ShowSelected();

    /// <summary>Removes the selected hero from the party.</summary>
    public override void ScrollRegionClicked()
    {
        if (m_selectedHero is not { } hero || !m_party.Contains(hero))
            return;
        m_party[m_party.IndexOf(hero)] = InventoryHelpers.BAD_INVENTORY_GUID_STR;
        Refresh();
        UpdateCharacterInventory();
        DeselectSelectedEntry();
    }

    /// <summary>Handles a click on a hero. A locked hero can't be selected, and says why.</summary>
    public void OnEntrySelected(CharacterEntry? entry)
    {
        var selected = m_selectedHero;
        var clicked = entry?.InitData?.SaveData?.InventoryID;
        if (clicked is null || entry!.InitData!.Locked)
        {
            entry?.SayWhyNot();
            ShowSelected();
            return;
        }

        bool isSelectedListed = m_characterInventoryPanel.ContainsCharacter(selected), isClickedListed = m_characterInventoryPanel.ContainsCharacter(clicked);
        if (selected == clicked)
            DeselectSelectedEntry();
        else if (selected is null || (isSelectedListed && isClickedListed))
            SelectEntry(clicked);
        else if (isSelectedListed)
            InventoryPartySwap(selected, clicked);
        else if (isClickedListed)
            InventoryPartySwap(clicked, selected);
        else
            PartySwap(selected, clicked);
    }

    public void SelectEntry(string inventoryID)
    {
        m_selectedHero = inventoryID;
        ShowSelected();
    }

    public void DeselectSelectedEntry()
    {
        m_selectedHero = null;
        ShowSelected();
    }

    /// <summary>Replaces a hero of the party with one from the list.</summary>
    public void InventoryPartySwap(string fromList, string fromParty)
    {
        if (!m_party.Contains(fromParty))
            return;
        m_party[m_party.IndexOf(fromParty)] = fromList;
        Refresh();
        UpdateCharacterInventory();
        DeselectSelectedEntry();
    }

    public void PartySwap(string first, string second)
    {
        int place = m_party.IndexOf(first), other = m_party.IndexOf(second);
        m_party[place] = second;
        m_party[other] = first;
        Refresh();
        DeselectSelectedEntry();
    }

    [FromLayout]
    public void OnEmptySlotSelected(int index)
    {
        if (m_selectedHero is not { } hero || index < 0 || index >= m_party.Count)
            return;
        if (m_party.Contains(hero))
            m_party[m_party.IndexOf(hero)] = InventoryHelpers.BAD_INVENTORY_GUID_STR;
        m_party[index] = hero;
        Refresh();
        UpdateCharacterInventory();
        DeselectSelectedEntry();
    }

    public void UpdateCharacterInventory()
    {
        m_characterInventoryPanel.Refresh();
        m_characterInventoryPanel.ClearSelected();
    }

    public void RecreateEnemies()
    {
        DestroyEnemies();
        CreateEnemies();
    }

    public void DestroyEnemies()
    {
        foreach (var entry in m_enemies.Append(m_bossEntry).OfType<CharacterEntry>())
        {
            entry.ClearInitData();
            GameObjectPool.ReleaseToPool(entry);
        }
        m_enemies.Clear();
        m_bossEntry = null;
    }

    public void CreateEnemies()
    {
        List<CombatantSaveData> enemies = [];
        GetBossWaveEnemies(enemies, out var boss);
        foreach (var (anchor, enemy) in m_enemyAnchorPositions.Zip(enemies))
        {
            if (CreateEnemy(enemy, m_enemyCharacterEntryTID, anchor) is { } entry)
                m_enemies.Add(entry);
        }
        FigureRow.MakeRoom(PARTY_STEP, m_enemies);
        m_bossEntry = CreateEnemy(boss, m_enemyBossCharacterEntryTID, m_enemyBossAnchorPosition);
    }

    public CharacterEntry? CreateEnemy(CombatantSaveData? enemy, int entryTID, SceneObject? anchor) =>
        enemy is null || anchor is null || entryTID == tid.NULL
            ? null
            : TwilightHallsFighters.CreateEntry(entryTID, anchor, enemy, EnemyCombatantClickedHandler);

    /// <param name="boss">The boss. If there are several of its kind, the last one is returned, and none of them is in the list.</param>
    public void GetBossWaveEnemies(List<CombatantSaveData> enemyList, out CombatantSaveData? boss)
    {
        enemyList.Clear();
        boss = null;
        if (TwilightHallsFighters.GetBossWave(m_activityInstance, m_difficultyIndex) is not var (bossTID, team))
            return;
        RefreshEnemyPowerText(team);
        foreach (var enemy in team.Combatants.OfType<CombatantSaveData>().Where(enemy => enemy.CombatantTID != tid.NULL))
        {
            if (enemy.CombatantTID == bossTID)
                boss = enemy;
            else
                enemyList.Add(enemy);
        }
    }

    public void RefreshEnemyPowerText(CombatTeam combatTeam) => m_enemyPowerText.SetMadlibArgs("AMT", combatTeam.GetTeamPower(Session));

    public void EnemyCombatantClickedHandler(CharacterEntry entry) => InCombatCharacterInspectorUI.OpenUI(entry);

    protected override bool PutDown()
    {
        if (m_selectedHero is null)
            return false;
        DeselectSelectedEntry();
        return true;
    }

    // Clears the list's selection, so that the same hero can be clicked again.
    private void ShowSelected()
    {
        m_characterInventoryPanel.ClearSelected();
        m_characterInventoryPanel.SetHighlighted(m_selectedHero);
        m_stayBehind?.IsActive = m_selectedHero is not null && m_party.Contains(m_selectedHero);
        m_partyEntries.ForEach(entry => entry.SetHighlighted(m_selectedHero is not null && entry.InitData?.SaveData?.InventoryID == m_selectedHero));
    }
}
