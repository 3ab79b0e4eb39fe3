namespace MORV.Shared;

/// <summary>A fighter's figure and health bar. The rules tell it what happened; it decides nothing.</summary>
public interface IFighterVisual
{
    bool IsHealthBarAnimating { get; }

    /// <param name="atOnce">It doesn't wait for the texts before it.</param>
    void FloatText(int textTID, int amount = 0, int iconTID = 0, MadlibBlock? values = null, bool atOnce = false);

    void PlaySpawn();
    void PlayDeath();
    void PlayRevive(Action? done);
    void PlayVictory();
    void PlayDiceHit();

    void Activate();
    void SetActiveCombatant(bool on);
    void SetIncapacitated(bool on);
    void SetReticle(bool on, bool isTarget);

    /// <param name="viewer">Who is choosing a target; null hides the mark.</param>
    void UpdateCharacterTargetDisplay(bool targetable, CombatantInstance? viewer);

    void OnAugmentApplied(AugmentInstance augment);
    void OnAugmentRemoved(AugmentInstance augment);

    void UpdateHealthBar(float seconds);
    void PostHealthBarUpdate();
    void UpdateHealthBarSkills(CombatTurnStep step);
    void RefreshLevel();
    void SetGrowthStage(GuildBossGrowthStage stage, bool immediate);

    void Leave();
}
