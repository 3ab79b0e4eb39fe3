namespace MORV.Shared;

/// <summary>The creator of talent points that belong to a hero: each hero of the team that earned them gets the amount.</summary>
public sealed class TalentPointCreator : DefinitionCreator
{
    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(TalentPointCreator));

    [TemplateIDField(typeof(TalentPointTierDescriptor), Required = true)] public int m_tierDescriptorTID;

    public override int TemplateTID => m_tierDescriptorTID;

    public TalentPointTierDescriptor? GetTemplate(AssetLoader loader) =>
        loader.LoadAsset<TalentPointTierDescriptor>(m_tierDescriptorTID);

    public int GetTier(AssetLoader loader) => GetTemplate(loader)?.m_tierIndex ?? -1;

    public override void Grant(GrantContext work, int amount)
    {
        if (work.Team.Count == 0)
            sm_log.Error($"{work.Source} grants \"{ProductID}\" without a team");

        var tier = work.Session.Loader.Require<TalentPointTierDescriptor>(m_tierDescriptorTID);
        foreach (var id in work.Team.Distinct())
        {
            if (work.Session.GetCombatantSaveData(id) is { IsMercenary: false } hero
                && tier.GetPointsNeeded(work.Session, hero) is > 0 and int needed)
                work.Changes.AddTalentPoints(hero, tier, Math.Min(amount, needed), work.Source);
        }
    }
}
