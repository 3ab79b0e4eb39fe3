namespace MORV.Client;

/// <summary>Shows one rune with a description of its effect.</summary>
public sealed class RuneSetInfoEntry : Component
{
    [FromLayout] private readonly Label m_nameText = null!, m_descriptionText = null!, m_conditionText = null!;
    [FromLayout] private readonly Label? m_difficultyText;
    [FromLayout] private readonly Image m_icon = null!;

    [PublicAPI] public SceneObject ObjectTransform => Owner;

    /// <param name="requirementTID">What a team needs for the rune, such as a number of heroes of one faction; 0 for nothing.</param>
    public void Initialize(int runeTID, int requirementTID = tid.NULL)
    {
        if (Session.Loader.LoadAsset<RuneTemplate>(runeTID)?.Appearance is not { } appearance)
            return;
        m_nameText.SetText(appearance.Name);
        m_descriptionText.SetText(appearance.Desc);
        m_difficultyText?.Owner.IsActive = false;
        m_icon.ApplySprite(appearance.SpriteTID);

        var needs = Session.Loader.LoadAsset<RequirementListTemplate>(requirementTID)?.Requirements
            .OfType<TargetCountWithDescriptorRequirement>().FirstOrDefault();
        m_conditionText.Owner.IsActive = needs is not null;
        if (needs is not null)
            m_conditionText.SetText("TOURNAMENT_RUNE_NEEDS", MadlibBlock.With("AMT", needs.m_numericValue)
                .AddArg("FACTION", Session.Loader.LoadAsset<DescriptorTemplate>(needs.m_descriptorTID)?.DisplayName));
    }
}
