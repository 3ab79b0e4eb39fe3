namespace MORV.Client;

/// <summary>The pity meter: how many summonings are left until a portal's certain reward.</summary>
public sealed class SummoningPityPanel : Component
{
    private readonly Image m_rewardIcon = null!, m_pityFillImage = null!;
    private readonly Label m_rewardText = null!, m_pityValueText = null!;
    private readonly float m_animateFillTime = 0.5f;

    private int m_maxValue;

    /// <summary>A portal without a meter hides it.</summary>
    public void Initialize(SummoningTemplate portal)
    {
        m_maxValue = portal.m_pityMeterMaxValue;
        Owner.IsActive = m_maxValue > 0;
        if (m_maxValue <= 0)
            return;

        var reward = portal.m_pityMeterReward!.Unopened();
        m_rewardIcon.ApplySprite(reward?.SpriteTID ?? 0);
        m_rewardText.SetText(reward?.Description);
        SetPityValue(Math.Max(0, GameManager.Session.GetPityValue(portal.PityMeterValueSourceTID)));
    }

    /// <param name="toValue">Above the maximum: the meter runs full once, and begins again.</param>
    public void AnimateValueFromTo(int fromValue, int toValue, float withDelay) => StartRoutine(Count(fromValue, toValue, withDelay));

    private IEnumerator Count(int from, int to, float delay)
    {
        int shown = from;
        SetPityValue(from);
        yield return Wait.RealSeconds(delay);
        yield return Smooth.Over(m_animateFillTime, t => Reach((int)MathF.Round(float.Lerp(from, to, t))), () => Clock.RealDelta);

        void Reach(int value)
        {
            if (shown < m_maxValue && value >= m_maxValue)
            {
                Owner.Get<Animator>()!.SetTrigger("tCompleted");
                AudioManager.PlaySound("trophy");
            }
            else if (value != shown)
            {
                AudioManager.PlaySound("count");
            }
            shown = value;
            SetPityValue(value > m_maxValue ? value - m_maxValue : value);
        }
    }

    private void SetPityValue(int value)
    {
        m_pityFillImage.Fill = (float)value / m_maxValue;
        m_pityValueText.SetText("SUMMON_PITY", MadlibBlock.With("CUR", value).AddArg("MAX", m_maxValue));
    }
}
