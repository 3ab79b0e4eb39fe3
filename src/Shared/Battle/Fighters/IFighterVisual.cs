namespace MORV.Shared;

/// <summary>A fighter's model and health bar. The rules tell it what has happened; it has no influence on them.</summary>
public interface IFighterVisual
{
    bool IsHealthBarAnimating { get; }

    /// <param name="atOnce">Whether to show the text without waiting for earlier ones.</param>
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

    /// <param name="viewer">The fighter for whom a target is being chosen; null hides the mark.</param>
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
