namespace MORV.Shared;

/// <summary>Grants talent points that belong to individual heroes. Each hero of the team that earned them gets the full amount.</summary>
public sealed class TalentPointCreator : DefinitionCreator
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(TalentPointCreator));

    [TemplateIDField(typeof(TalentPointTierDescriptor), Required = true)] private readonly int m_tierDescriptorTID;

    public override int TemplateTID => m_tierDescriptorTID;

    public TalentPointTierDescriptor? GetTemplate(AssetLoader loader) =>
        loader.LoadAsset<TalentPointTierDescriptor>(m_tierDescriptorTID);

    public int GetTier(AssetLoader loader) => GetTemplate(loader)?.m_tierIndex ?? -1;

    public override void Grant(GrantContext context, int amount)
    {
        if (context.Team.Count == 0)
            sm_log.Error($"{context.Source} grants \"{ProductID}\" without a team");

        var tier = context.Session.Loader.Require<TalentPointTierDescriptor>(m_tierDescriptorTID);
        foreach (var id in context.Team.Distinct())
        {
            if (context.Session.GetCombatantSaveData(id) is { IsMercenary: false } hero
                && tier.GetPointsNeeded(context.Session, hero) is > 0 and int needed)
                context.Changes.AddTalentPoints(hero, tier, Math.Min(amount, needed), context.Source);
        }
    }
}
