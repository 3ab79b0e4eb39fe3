namespace MORV.Client;

/// <summary>Shows the damage that counts as a score, and whether it's the player's best. The damage of a practice fight doesn't count.</summary>
public sealed class CombatSummaryDamageEntry : Component
{
    [FromLayout] private readonly Label m_damageText = null!;
    [FromLayout] private readonly SceneObject m_highScoreAnchor = null!;

    public void Initialize(long damage, bool isHighScore, bool isPractice = false)
    {
        m_damageText.SetText(isPractice ? "BATTLE_PRACTICE_DAMAGE" : "BATTLE_TOTAL_DAMAGE");
        m_damageText.SetMadlibArgs("AMT", damage);
        m_highScoreAnchor.IsActive = isHighScore && !isPractice;
    }

    public void ActivateEntranceAnimation() => Owner.Get<Animator>()?.SetTrigger("tEntrance");
}
