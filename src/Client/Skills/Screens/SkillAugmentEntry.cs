namespace MORV.Client;

/// <summary>An effect that a skill gives, and whether it comes only with the next level.</summary>
public sealed class SkillAugmentEntry : AugmentAppearanceVisualPanel
{
    private readonly SceneObject m_newMark = null!;

    public void Initialize(AppearanceComponent augment, bool isNew)
    {
        Initialize(augment);
        m_newMark.IsActive = isNew;
    }
}
