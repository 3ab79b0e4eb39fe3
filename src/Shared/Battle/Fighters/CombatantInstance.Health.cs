namespace MORV.Shared;

// Health, shields and initiative, death and revival.
public sealed partial class CombatantInstance
{
    /// <summary>Limits how often fighters can redirect a hit to each other, which could otherwise go on for ever.</summary>
    private const int MAX_NESTED_HITS = 8;

    public int CurrentHealth => StatsContainer?.Health ?? 0;
    public int MaxHealth => StatsContainer?.MaxHealth ?? 0;
    public int MaxShields => StatsContainer?.MaxShields ?? 0;
    public int TotalShields => StatsContainer?.Shields ?? 0;
    public int CurrentInitiative => StatsContainer?.CurrentInitiative ?? 0;
    public float Speed => StatsContainer?.Speed ?? 0;
    public float HealthPercentage => (float)CurrentHealth / Math.Max(1, MaxHealth);

    public bool IsAlive => StatsContainer is { } stats && (stats.Health > 0 || stats.Immortal);

    /// <summary>Whether the death has been carried out. Between the deadly hit and the next check, the fighter is neither alive nor dead.</summary>
    public bool IsDead { get; private set; }

    public bool DamagedThisTurn { get; set; }
    public bool HasTakenHitForOtherCombatant { get; set; }
    public DamageSourceType LastDamageSourceType { get; private set; }

    /// <summary>How much initiative was drained since the fighter last chose a skill. The settings limit it.</summary>
    public int DrainedInitiative { get; private set; }

    public (int HealthDamage, int ShieldDamage) CalculateDamage(int amount, float bypass, float boost) =>
        StatsContainer?.CalculateDamage(amount, bypass, boost) ?? default;

    public void ApplyDamage(int healthDamage, int shieldDamage, CombatantInstance? caster, SingleHitDamageData hit)
    {
        if (!GameSession.Switches.CSRIgnoreDamage)
            ApplyDamageDirect(healthDamage, shieldDamage, caster, hit);
    }

    public void ApplyDamageDirect(int healthDamage, int shieldDamage, CombatantInstance? caster, SingleHitDamageData hit)
    {
        if (!IsAlive)
            return;

        var source = hit.DamageSource;
        StatsContainer!.AddShields(-shieldDamage);
        StatsContainer.AddHealth(-healthDamage);
        DamagedThisTurn = true;
        LastDamageSourceType = source;
        TryBlockDeath(source);
        if (healthDamage + shieldDamage < 1)
            return;

        if (source == DamageSourceType.Combatant && caster is not null && IsAlive)
            ReactToHit(caster, hit);
        DischargeAugments(source, static (augment, source) => augment.DischargeOnDamgeFrom.Matches(source));
    }

    /// <summary>Removes health directly, which ignores shields and doesn't count as a hit.</summary>
    /// <returns>How much was removed.</returns>
    public int RemoveHealth(int amount, CombatantInstance? caster, DamageSourceType source)
    {
        if (GameSession.Switches.CSRIgnoreDamage || !IsAlive)
            return 0;

        var before = CurrentHealth;
        StatsContainer!.AddHealth(-amount);
        LastDamageSourceType = source;
        TryBlockDeath(source);
        return before - CurrentHealth;
    }

    public bool TryDodge(DamageSourceType source)
    {
        if (source is DamageSourceType.Augment or DamageSourceType.BasicFace || !Dodge)
            return false;
        if (FindAugmentOfType(Settings.m_dodgeDescriptorTID) is { } dodge)
            Discharge(dodge, null);
        return true;
    }

    public bool TryBlockDeath(DamageSourceType source)
    {
        if (StatsContainer is null || IsAlive || !BlockDeath)
            return false;
        StatsContainer.AddHealth(1);
        DischargeAugments(source, static (augment, source) => augment.DischargeOnBlockedDeathFrom.Matches(source));
        return true;
    }

    public bool ApplyHeal(int amount, CombatantInstance? caster)
    {
        if (!IsAlive)
            return false;
        StatsContainer!.AddHealth(amount);
        return true;
    }

    public void ApplyShields(int amount, CombatantInstance? caster)
    {
        if (amount > 0 && IsAlive)
            StatsContainer!.AddShields(amount);
    }

    /// <summary>Revives a dead fighter. If revival is blocked, this fails and clears one count of the block.</summary>
    public bool Revive(int amount, CombatantInstance? caster)
    {
        if (IsAlive || StatsContainer is null)
            return false;
        if (BlockRevive)
        {
            BlockRevive = false;
            return false;
        }

        StatsContainer.AddHealth(Math.Max(1, amount));
        IsDead = false;
        Visual?.PlayRevive(null);
        Combat?.ActivateTalentTrigger<TeamCountChangeTrigger>(this);
        Combat?.ActivateRuneTrigger<TeamCountChangeTrigger>(this);
        return true;
    }

    public void ResetInitiative()
    {
        StatsContainer?.AddInitiative(-CurrentInitiative);
        PostHealthBarUpdate();
    }

    public void ResetInitiativeDrain() => DrainedInitiative = 0;

    /// <returns>The actual change.</returns>
    public int ApplyInitiative(int amount, CombatantInstance? caster)
    {
        if (!IsAlive)
            return 0;
        var before = CurrentInitiative;
        StatsContainer!.AddInitiative(amount);
        return CurrentInitiative - before;
    }

    /// <returns>How much was removed. It is limited by what the fighter has, and by what may still be drained.</returns>
    public int RemoveInitiative(int amount, CombatantInstance? caster)
    {
        var allowed = Math.Min(Settings.m_maxInitiativeDrainPerTurn - DrainedInitiative, CurrentInitiative);
        var removed = Math.Max(0, Math.Min(amount, allowed));
        StatsContainer?.AddInitiative(-removed);
        DrainedInitiative += removed;
        return removed;
    }

    /// <summary>Changes how much counts as drained, and so how much may still be drained, but not the initiative itself.</summary>
    public int ApplyDrainedInitiative(int amount, CombatantInstance? caster)
    {
        if (!IsAlive)
            return 0;
        var before = DrainedInitiative;
        DrainedInitiative = Math.Clamp(before + amount, 0, Settings.m_maxInitiativeDrainPerTurn);
        return DrainedInitiative - before;
    }

    /// <summary>Carries out the fighter's death if it is due.</summary>
    public bool CheckShouldDie()
    {
        if (IsDead || IsAlive)
            return false;
        HandleDeath();
        return true;
    }

    public void BoostLevel(int levels, bool immediately)
    {
        if (StatsContainer is null)
            return;
        StatsContainer.BoostLevel(levels);
        if (immediately)
            Visual?.RefreshLevel();

        // Only the guild boss grows, although others can gain levels too.
        if (StatsContainer.Immortal && GameSession.GuildSettings.GetGrowthStage(StatsContainer.ProgressState.m_level) is { } stage)
            Visual?.SetGrowthStage(stage, immediately);
    }

    /// <summary>Revives the guild boss, which can't die. It gains a level boost for each full health bar of damage below 0.</summary>
    public void GuildBossRevive()
    {
        if (Combat is not { } combat || StatsContainer is null)
            return;

        var health = (long)CurrentHealth + MaxHealth;
        while (health < 1)
        {
            var before = MaxHealth;
            BoostLevel(GameSession.GuildSettings.GuildBossLevelBoost, immediately: false);
            if (MaxHealth <= before)
                break;
            health += MaxHealth;
        }
        StatsContainer.AddHealth((int)Math.Min(int.MaxValue, Math.Max(1, health) - CurrentHealth));

        combat.Suspend(Visual is null ? 0 : float.PositiveInfinity);
        Visual?.PlayRevive(() =>
        {
            Visual?.RefreshLevel();
            combat.Resume();
        });
    }

    public void HandleDeath()
    {
        IsDead = true;
        using var augments = PooledList<AugmentInstance>.CopyOf(Augments);
        foreach (var augment in augments)
        {
            if (augment.Template.ExpireOnTargetDeath)
                RemoveAugment(augment, playRemoveSequence: true, null);
        }
        ProvokeTarget = null;
        ResetInitiative();
        Visual?.PlayDeath();
    }

    private void ReactToHit(CombatantInstance attacker, SingleHitDamageData hit)
    {
        if (Combat is not { NestedHits: < MAX_NESTED_HITS } combat)
            return;

        using var augments = PooledList<AugmentInstance>.CopyOf(Augments);
        combat.NestedHits++;
        try
        {
            foreach (var augment in augments)
            {
                if (!augment.Template.HasOnDamageReceivedActions(hit.DamageSource))
                    continue;
                augment.Participant.AddData(hit);
                augment.ExecuteOnDamageReceviedActions(new CombatTargetData(this, StatsContainer, attacker));
                augment.Participant.RemoveData(hit);
            }
        }
        finally
        {
            combat.NestedHits--;
        }
    }
}
