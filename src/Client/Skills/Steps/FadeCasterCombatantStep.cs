namespace MORV.Client;

/// <summary>Lets the caster's figure vanish or appear.</summary>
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
