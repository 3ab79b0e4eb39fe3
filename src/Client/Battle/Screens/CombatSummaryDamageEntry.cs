namespace MORV.Client;

/// <summary>Shows the damage that counts as a score, and whether it's the player's best.</summary>
public sealed class CombatSummaryDamageEntry : Component
{
    [FromLayout] private readonly Label m_damageText = null!;
    [FromLayout] private readonly SceneObject m_highScoreAnchor = null!;

    public void Initialize(long damage, bool isHighScore)
    {
        m_damageText.SetMadlibArgs("AMT", damage);
        m_highScoreAnchor.IsActive = isHighScore;
    }

    public void ActivateEntranceAnimation() => Owner.Get<Animator>()?.SetTrigger("tEntrance");
}
