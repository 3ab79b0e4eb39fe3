namespace MORV.Shared;

// Who is in the battle, where they stand, and who dies.
public sealed partial class CombatInstance
{
    private readonly Dictionary<CombatantInstance, int> m_turnCounts = [];
    private bool m_checkingDeadCombatants;

    /// <summary>Both sides in the order of their arrival, the dead too. Every scan and every tie follows this order.</summary>
    public List<CombatantInstance> AllCombatants { get; } = [];

    /// <summary>All who ever came on the player's side.</summary>
    public List<CombatantInstance> AllPlayerCombatants { get; } = [];

    /// <summary>Those of earlier waves, if the owner wants them kept.</summary>
    public List<CombatantInstance> RemovedCombatants { get; } = [];

    /// <summary>They take the next turns, ahead of initiative.</summary>
    public Queue<CombatantInstance> NextForcedCombatants { get; } = [];

    public CombatantInstance? ActiveCombatant { get; private set; }
    public CombatTargetData? ActiveCombatantTargetData { get; internal set; }

    /// <summary>Counted from 0; -1 before the first.</summary>
    public int CurrentTurn { get; private set; } = -1;

    /// <summary>The class of the last boss that came.</summary>
    public int BossClass { get; private set; }

    public bool CanShowTargetableIndicators { get; set; } = true;

    /// <summary>The tutorial marks the fighters of these templates, and no others.</summary>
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

    /// <summary>The fighters of a side's present wave.</summary>
    public List<CombatantInstance> GetCurrentTeamCombatants(CombatTeamID team) => [.. WaveManager.GetWave(team)?.SpawnedCombatants ?? []];

    public List<CombatantInstance> GetAllPlayerTeamCombatants() =>
        AllPlayerCombatants.FindAll(fighter => !InventoryHelpers.IsBadInventoryID(fighter.InventoryID));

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

    /// <summary>How a side's dice are turned, over and above the place that they land on.</summary>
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

    public int GetTurnCount(CombatantInstance fighter) => m_turnCounts.GetValueOrDefault(fighter);

    public void ForceNextCombatant(CombatantInstance? fighter)
    {
        if (fighter is not null)
            NextForcedCombatants.Enqueue(fighter);
    }

    public void ForceNextCombatant(int combatantTID) =>
        ForceNextCombatant(AllCombatants.Find(fighter => fighter.CombatantTID == combatantTID));

    /// <summary>Carries out all deaths that are due, and those that follow from them.</summary>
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

    /// <summary>For a lesson.</summary>
    public void KillCombatant(CombatTeamID teamID, int position)
    {
        WasArranged = true;
        KillCombatant(GetCombatantAtPosition(teamID, position));
    }

    /// <summary>Also those whom a fallen one leaves behind; but each only once, as some get up again.</summary>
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

    /// <summary>Marks whom the player may aim at.</summary>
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
            // The fallen are marked only for a skill that can reach them.
            var targetables = active.TargetableCombatants;
            foreach (var fighter in AllCombatants.Where(fighter => fighter.IsAlive || targetables.Contains(fighter)))
                fighter.Visual?.UpdateCharacterTargetDisplay(targetables.Contains(fighter), active);
        }
    }

    internal void AddCombatant(CombatantInstance fighter)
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

    internal void RemoveCombatant(CombatantInstance fighter)
    {
        fighter.OnRemovedFromCombat();
        if (InitInfo.Owner is { RetainRemovedCombatants: true })
            RemovedCombatants.Add(fighter);
        AllCombatants.Remove(fighter);

        // Talents leave with their owner: they would go on acting for a wave that is gone.
        foreach (var talent in fighter.PassiveTalents.Concat(fighter.Talents))
            RemoveTalent(talent);
    }

    internal void SetActiveCombatant(CombatantInstance? fighter)
    {
        ActiveCombatant = fighter;
        if (fighter is not null)
            m_hadTurnThisRound.Add(fighter);
    }

    internal void IncrementTurnCount(CombatantInstance fighter)
    {
        CurrentTurn++;
        m_turnCounts[fighter] = GetTurnCount(fighter) + 1;
    }

    internal void ResetInitiative()
    {
        foreach (var fighter in AllCombatants)
            fighter.ResetInitiative();
    }

    /// <summary>Gives the augments of the set-up to those who are there, the last entry first.</summary>
    internal void ApplyInitialAugments()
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

    private bool CheckForDeath(CombatantInstance fighter)
    {
        if (fighter is { IsAlive: true, CurrentHealth: < 1 })
            ActivateTalentTrigger<ImmortalFallTrigger>(fighter);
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

    private void RemoveExpireOnCasterDeathAugments(CombatantInstance caster)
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

    private void ResetRoster()
    {
        m_turnCounts.Clear();
        NextForcedCombatants.Clear();
        CurrentTurn = -1;
        BossClass = 0;
        AlwaysThisCombatantsTurn = null;
    }

    private void CleanupCombatants()
    {
        while (AllCombatants.Count > 0)
            RemoveCombatant(AllCombatants[0]);
        AllPlayerCombatants.Clear();
        RemovedCombatants.Clear();
    }
}
