namespace MORV.Shared;

// Who takes part in the battle, where they are, and who dies.
public sealed partial class CombatInstance
{
    private readonly Dictionary<CombatantInstance, int> m_turnCounts = [];
    private bool m_checkingDeadCombatants;

    /// <summary>Both sides in the order in which they entered, including the dead. All searches and tie-breaks follow this order.</summary>
    public List<CombatantInstance> AllCombatants { get; } = [];

    /// <summary>All fighters who have ever entered on the player's side.</summary>
    public List<CombatantInstance> AllPlayerCombatants { get; } = [];

    /// <summary>The fighters of earlier waves, if the owner wants to keep them.</summary>
    public List<CombatantInstance> RemovedCombatants { get; } = [];

    /// <summary>Fighters who take the next turns, whatever their initiative.</summary>
    public Queue<CombatantInstance> NextForcedCombatants { get; } = [];

    public CombatantInstance? ActiveCombatant { get; private set; }
    public CombatTargetData? ActiveCombatantTargetData { get; internal set; }

    /// <summary>Counted from 0; -1 before the first.</summary>
    public int CurrentTurn { get; private set; } = -1;

    /// <summary>The class of the latest boss.</summary>
    public int BossClass { get; private set; }

    public bool CanShowTargetableIndicators { get; set; } = true;

    /// <summary>If not empty, the tutorial marks only the fighters of these templates as targetable.</summary>
    public IReadOnlyList<int> TargetableIndicatorsForcedFor { get; private set; } = [];

    public CombatTeam? CurrentPlayerTeam => WaveManager.CurrentPlayerWave?.Team;
    public CombatTeam? CurrentEnemyTeam => WaveManager.CurrentEnemyWave?.Team;
    public bool EnemyTeamHasSpawned => WaveManager.CurrentEnemyWave is { SpawnedCombatants.Count: > 0 };

    public CombatantInstance? GetCombatantAtPosition(CombatTeamID team, int positionIndex)
    {
        foreach (var fighter in AllCombatants)
        {
            if (fighter.OriginalTeam == team && fighter.PositionIndex == positionIndex)
                return fighter;
        }
        return null;
    }

    /// <summary>Returns the fighters of a side's current wave.</summary>
    public List<CombatantInstance> GetCurrentTeamCombatants(CombatTeamID team) => [.. WaveManager.GetWave(team)?.SpawnedCombatants ?? []];

    public List<CombatantInstance> GetAllPlayerTeamCombatants() =>
        AllPlayerCombatants.FindAll(fighter => !InventoryHelpers.IsBadInventoryID(fighter.InventoryID));

    [PublicAPI]
    public List<CombatantInstance> GetAllEnemyTeamCombatants() =>
        AllCombatants.FindAll(
            fighter => fighter.CurrentTeam == CombatTeamID.Enemy && !InventoryHelpers.IsBadInventoryID(fighter.InventoryID));

    public bool IsFrontline(CombatantInstance fighter) =>
        InitInfo.EncounterCard?.IsFrontline(fighter.OriginalTeam, fighter.PositionIndex) ?? true;

    public bool IsInProtectedPosition(CombatantInstance fighter)
    {
        if (InitInfo.EncounterCard?.GetProtectionRule(fighter.OriginalTeam, fighter.PositionIndex) is not { } rule)
            return false;
        foreach (var position in rule.m_protectingPositions)
        {
            if (GetCombatantAtPosition(fighter.OriginalTeam, position) is { IsAlive: true })
                return true;
        }
        return false;
    }

    public bool HasAllyWithProtector(CombatantInstance fighter)
    {
        foreach (var other in AllCombatants)
        {
            if (other.Protector && other != fighter && other.OriginalTeam == fighter.OriginalTeam && other.IsAlive)
                return true;
        }
        return false;
    }

    /// <summary>Returns an additional rotation for a side's dice, relative to the place where they land.</summary>
    public Quaternion GetDiceRotation(CombatTeamID side)
    {
        var angles = Vector3.DegreesToRadians(side switch
        {
            CombatTeamID.Player => Settings.m_playerDiceRotation,
            CombatTeamID.Enemy => Settings.m_enemyDiceRotation,
            _ => Vector3.Zero,
        });
        return Quaternion.CreateFromYawPitchRoll(angles.Y, angles.X, angles.Z);
    }

    /// <summary>Returns how the names of a side's places in the scenery begin.</summary>
    public static string TeamIDToArtNodeID(CombatTeamID side) => side switch
    {
        CombatTeamID.Player => "Friendly",
        CombatTeamID.Enemy => "Enemy",
        _ => "",
    };

    public int GetTurnCount(CombatantInstance fighter) => m_turnCounts.GetValueOrDefault(fighter);

    public void ForceNextCombatant(CombatantInstance? fighter)
    {
        if (fighter is not null)
            NextForcedCombatants.Enqueue(fighter);
    }

    [PublicAPI]
    public void ForceNextCombatant(int combatantTID) =>
        ForceNextCombatant(AllCombatants.Find(fighter => fighter.CombatantTID == combatantTID));

    /// <summary>Carries out all pending deaths, and any that result from them.</summary>
    public void CheckForDeadCombatants()
    {
        if (m_checkingDeadCombatants)
            return;
        m_checkingDeadCombatants = true;
        try
        {
            for (var somebodyDied = true; somebodyDied && !Suspended;)
            {
                somebodyDied = false;
                for (var i = 0; i < AllCombatants.Count; i++)
                    somebodyDied |= CheckForDeath(AllCombatants[i]);
            }
        }
        finally
        {
            m_checkingDeadCombatants = false;
        }
    }

    public void KillCombatant(CombatantInstance? fighter)
    {
        if (fighter is null)
            return;
        fighter.RemoveHealth(fighter.CurrentHealth, fighter, DamageSourceType.None);
        fighter.PostHealthBarUpdate();
        CheckForDeadCombatants();
    }

    /// <summary>Kills a fighter for a tutorial.</summary>
    public void KillCombatant(CombatTeamID teamID, int position)
    {
        WasArranged = true;
        KillCombatant(GetCombatantAtPosition(teamID, position));
    }

    /// <summary>Kills a whole side, including fighters who appear when another dies. Each dies only once, because some revive.</summary>
    public void KillTeam(CombatTeamID team)
    {
        HashSet<CombatantInstance> killed = [];
        while (AllCombatants.Find(fighter => fighter.OriginalTeam == team && fighter.IsAlive && killed.Add(fighter)) is { } next)
            KillCombatant(next);
    }

    public void TutorialBlockDeathForTeam(CombatTeamID team, bool value)
    {
        WasArranged = true;
        foreach (var fighter in AllCombatants.Where(fighter => team == CombatTeamID.All || fighter.CurrentTeam == team))
            fighter.BlockDeath = value;
    }

    public void TutorialSetForcedTargetableIndicators(IEnumerable<int> combatantTIDs) =>
        TargetableIndicatorsForcedFor = [.. combatantTIDs];

    public void TutorialClearForcedTargetableIndicators() => TargetableIndicatorsForcedFor = [];

    public void ClearTargetables()
    {
        foreach (var fighter in AllCombatants)
            fighter.Visual?.UpdateCharacterTargetDisplay(false, null);
    }

    /// <summary>Marks the fighters whom the player can target.</summary>
    public void IndicateTargetables()
    {
        ClearTargetables();
        if (TargetableIndicatorsForcedFor.Count > 0)
        {
            foreach (var fighter in AllCombatants.Where(
                fighter => fighter.IsAlive && TargetableIndicatorsForcedFor.Contains(fighter.CombatantTID)))
                fighter.Visual?.UpdateCharacterTargetDisplay(true, ActiveCombatant);
        }
        else if (CanShowTargetableIndicators && ActiveCombatant is { } active && ExecutingCombatStep.IsBeforeTheSkill)
        {
            // Dead fighters are marked only if the skill can target them.
            var targetables = active.TargetableCombatants;
            foreach (var fighter in AllCombatants.Where(fighter => fighter.IsAlive || targetables.Contains(fighter)))
                fighter.Visual?.UpdateCharacterTargetDisplay(targetables.Contains(fighter), active);
        }
    }

    public void AddCombatant(CombatantInstance fighter)
    {
        AllCombatants.Add(fighter);
        m_everybody.Add(fighter);
        if (fighter.CurrentTeam == CombatTeamID.Player)
            AllPlayerCombatants.Add(fighter);
        ActivateTalentTrigger<CombatantSpawnTrigger>(fighter);
        ActivateRuneTrigger<CombatantSpawnTrigger>(fighter);
        if (fighter.Template is { } template && template.PresentsAsBoss())
            BossClass = GameSession.GameSettings.GetCombatClassDescriptor(template.DescriptorTIDs);
    }

    public void RemoveCombatant(CombatantInstance fighter)
    {
        fighter.OnRemovedFromCombat();
        if (InitInfo.Owner is { RetainRemovedCombatants: true })
            RemovedCombatants.Add(fighter);
        AllCombatants.Remove(fighter);

        // Talents are removed with their owner, otherwise they would keep acting for a wave that is gone.
        foreach (var talent in fighter.PassiveTalents.Concat(fighter.Talents))
            RemoveTalent(talent);
    }

    public void IncrementTurnCount(CombatantInstance fighter)
    {
        CurrentTurn++;
        m_turnCounts[fighter] = GetTurnCount(fighter) + 1;
    }

    /// <summary>Applies the initial augments to all fighters who are present, beginning with the last entry.</summary>
    public void ApplyInitialAugments()
    {
        foreach (var entry in InitInfo.InitialAugmentCombatData.Reverse().ToList())
        {
            if (GameSession.Loader.LoadAsset<AugmentTemplate>(entry.AugmentTID) is not { } augment)
                continue;
            foreach (var fighter in AllCombatants.FindAll(fighter => fighter.CurrentTeam == entry.Team))
                fighter.ApplyAugment(null, augment, entry.AugmentDuration);
            if (entry.ConsumeOnApplication)
                InitInfo.RemoveInitialAugment(entry);
        }
    }

    public void RemoveExpireOnCasterDeathAugments(CombatantInstance caster)
    {
        using var holders = PooledList<CombatantInstance>.CopyOf(AllCombatants);
        foreach (var holder in holders)
        {
            using var augments = PooledList<AugmentInstance>.CopyOf(holder.Augments);
            foreach (var augment in augments)
            {
                if (augment.Template.ExpireOnCasterDeath && augment.CasterCombatant == caster)
                    holder.RemoveAugment(augment, playRemoveSequence: true, null);
            }
        }
    }

    public void CleanupCombatants()
    {
        while (AllCombatants.Count > 0)
            RemoveCombatant(AllCombatants[0]);
        AllPlayerCombatants.Clear();
        RemovedCombatants.Clear();
    }

    internal void SetActiveCombatant(CombatantInstance? fighter)
    {
        ActiveCombatant = fighter;
        if (fighter is not null)
            m_hadTurnThisRound.Add(fighter);
    }

    internal void ResetInitiative()
    {
        foreach (var fighter in AllCombatants)
            fighter.ResetInitiative();
    }

    private bool CheckForDeath(CombatantInstance fighter)
    {
        if (!fighter.CheckShouldDie())
            return false;
        RemoveExpireOnCasterDeathAugments(fighter);
        ActivateTalentTrigger<CombatantDeathTrigger>(fighter);
        ActivateTalentTrigger<TeamCountChangeTrigger>(fighter);
        ActivateRuneTrigger<CombatantDeathTrigger>(fighter);
        ActivateRuneTrigger<TeamCountChangeTrigger>(fighter);
        RemoveCombatantRunes(fighter);
        return true;
    }

    private void ResetRoster()
    {
        m_turnCounts.Clear();
        NextForcedCombatants.Clear();
        CurrentTurn = -1;
        BossClass = 0;
        AlwaysThisCombatantsTurn = null;
    }
}
