namespace MORV.Shared;

// The changes that a context makes to fighters. Depending on the change, these methods also record it, activate talents and runes, and show it.
public abstract partial class SkillActionInstanceInfo
{
    public void ApplyDamage(CombatantInstance? caster, CombatantInstance? target, SingleHitDamageData hit) =>
        Strike(caster, target, hit, direct: false);

    /// <summary>Hits the target even if developers have disabled damage. Only the health that was actually lost counts as damage dealt.</summary>
    public void ApplyDamageDirect(CombatantInstance? caster, CombatantInstance? target, SingleHitDamageData hit) =>
        Strike(caster, target, hit, direct: true);

    public void ApplyHeal(CombatantInstance? caster, CombatantInstance target, int amount, bool isCritical, int healSourceIconTID)
    {
        var surplus = Math.Max(0, amount + target.CurrentHealth - target.MaxHealth);
        caster?.Statistics?.AddHealGiven(amount);
        if (target.ApplyHeal(amount, caster))
        {
            EmitApplyHealFloatText(caster, target, amount, isCritical, healSourceIconTID);
            ShowBars(target);
        }
        DamageRecord?.HealHealthDamage(target, amount, surplus);
        Raise<HealingDealtTrigger>(target);
    }

    public void ApplyRevive(CombatantInstance? caster, CombatantInstance? target, int healAmount)
    {
        if (target == null || !target.Revive(healAmount, caster))
            return;

        target.Visual?.FloatText(Settings.m_reviveText);
        target.Visual?.FloatText(Settings.m_healthIncreaseText, healAmount);
        ShowBars(target);
        DamageRecord?.HealHealthDamage(target, healAmount, surplus: 0);
        Raise<HealingDealtTrigger>(target);
    }

    /// <summary>Sets the health without a hit or a heal, so nothing is recorded and nothing reacts to it.</summary>
    public void SetHealth(CombatantInstance target, int amount)
    {
        target.StatsContainer?.AddHealth(amount - target.CurrentHealth);
        ShowBars(target);
    }

    public void ApplyShields(CombatantInstance? caster, CombatantInstance? target, int amount)
    {
        if (target == null)
            return;

        target.ApplyShields(amount, caster);
        EmitApplyShieldsFloatText(caster, target, amount);
        ShowBars(target);
        DamageRecord?.ApplyShields(target, amount);
    }

    /// <returns>How much the target has actually lost, or -1 if there is no target.</returns>
    public int RemoveInitiative(CombatantInstance? caster, CombatantInstance? target, DamageSourceType source, int amount)
    {
        if (target == null)
            return -1;

        var removed = target.RemoveInitiative(amount, caster);
        target.Visual?.FloatText(Settings.m_initiativeDecreaseText, removed);
        ShowBars(target);
        DamageRecord?.AddInitiativeDamage(target, source, removed);
        return removed;
    }

    public void ApplyInitiative(CombatantInstance? caster, CombatantInstance? target, int amount)
    {
        if (target == null)
            return;

        target.ApplyInitiative(amount, caster);
        EmitApplyInitiativeFloatText(caster, target, amount);
        ShowBars(target);
    }

    /// <summary>Counts towards the limit of initiative that the target can lose in a turn, without changing its initiative.</summary>
    public void ApplyDrainedInitiative(CombatantInstance? caster, CombatantInstance target, int amount)
    {
        target.ApplyDrainedInitiative(amount, caster);
        EmitApplyInitiativeFloatText(caster, target, amount);
        ShowBars(target);
    }

    /// <summary>Activates the talents and then the runes with a certain trigger.</summary>
    public void Raise<T>(CombatantInstance target) where T : RuneTrigger
    {
        Combat.ActivateTalentTrigger<T>(target, this);
        Combat.ActivateRuneTrigger<T>(this, target);
    }

    private void Strike(CombatantInstance? caster, CombatantInstance? target, SingleHitDamageData hit, bool direct)
    {
        if (target == null)
            return;

        Raise<DamageDealtTrigger>(target);

        var critical = hit.Critical;
        var (toHealth, toShields) = hit.CalculateDamage();
        var dealt = direct ? toHealth : hit.BaseDamage - toShields;
        var surplus = 0;
        if (toHealth >= target.CurrentHealth)
        {
            if (Combat.ActivateRuneTrigger<KillingBlowInterruptionTrigger>(target, hit))
                return;
            if (AllowSurplusAcculumlation)
                surplus = dealt - target.CurrentHealth;
        }

        DamageRecord?.RegisterHit(critical);
        DamageRecord?.AddHealthDamage(target, hit.DamageSource, toHealth, surplus);
        DamageRecord?.AddShieldsDamage(target, hit.DamageSource, toShields);
        caster?.Statistics?.AddDamageDealt(dealt);
        target.Statistics?.AddDamageTaken(toHealth + toShields);

        if (direct)
            target.ApplyDamageDirect(toHealth, toShields, caster, hit);
        else
            target.ApplyDamage(toHealth, toShields, caster, hit);

        if (target.Visual is { } visual)
        {
            ShowAmounts(visual, hit, dealt, toShields);
            if (caster != null && hit.BaseDamage > 0 && hit.DamageSource == DamageSourceType.Combatant)
                ShowElements(visual, caster, target);
            ShowBars(target);
        }
    }

    private void ShowAmounts(IFighterVisual visual, SingleHitDamageData hit, int toHealth, int toShields)
    {
        var texts = Settings;
        var (healthText, shieldText) = hit switch
        {
            { DamageSource: DamageSourceType.BasicFace } =>
                (texts.m_normalHealthDecreaseText_basicFace, texts.m_shieldDecreaseText_basicFace),
            { Critical: true } => (texts.m_criticalHealthDecreaseText, texts.m_criticalShieldDecreaseText),
            _ => (texts.m_normalHealthDecreaseText, texts.m_shieldDecreaseText),
        };

        if (toShields >= 1)
            visual.FloatText(shieldText, toShields, hit.DamageSourceIconTID);
        if (toHealth >= 1)
            visual.FloatText(healthText, toHealth, hit.DamageSourceIconTID);
        if (hit.Critical)
            visual.FloatText(texts.m_criticalStrikeText, atOnce: true);
    }

    private void ShowElements(IFighterVisual visual, CombatantInstance caster, CombatantInstance target)
    {
        if (TargetingUtils.IsElementWeakToCombatant(Session, target, caster))
            visual.FloatText(Settings.m_weakRoshamboText, atOnce: true);
        else if (TargetingUtils.IsElementStrongToCombatant(Session, target, caster))
            visual.FloatText(Settings.m_strongRoshamboText, atOnce: true);
    }

    private void ShowBars(CombatantInstance fighter) => fighter.Visual?.UpdateHealthBar(Settings.m_healthBarUpdateTime);
}
