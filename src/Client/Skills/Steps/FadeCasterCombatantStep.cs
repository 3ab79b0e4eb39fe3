namespace MORV.Client;

/// <summary>Fades the caster's figure in or out.</summary>
public sealed class FadeCasterCombatantStep : CasterFigureStep
{
    public bool m_fadeIn;
    public bool m_immediate;

    protected override void Apply(CombatantAppearanceVisual figure)
    {
        switch (m_fadeIn, m_immediate)
        {
            case (true, true): figure.ImmediatelySetAsFadedIn(); break;
            case (false, true): figure.ImmediatelySetAsFadedOut(); break;
            case (true, false): figure.FadeIn(); break;
            case (false, false): figure.FadeOut(); break;
        }
    }
}
