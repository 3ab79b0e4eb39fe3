namespace MORV.Shared;

/// <summary>An event during which players can put together their own bundles.</summary>
[CreateETLObjectType("buildanofferactivity")]
public sealed class BuildAnOfferActivityTemplate : MORVActivityTemplate
{
    [TemplateIDField] private readonly List<int> m_offerBundleList = [];
    [TemplateIDField] private readonly int m_progressUITID;

    public IReadOnlyList<int> OfferBundleList => m_offerBundleList;
    public int ProgressUITID => m_progressUITID;

    public override bool CanParticipate(ActivityState state, ActivityInstance instance, DateTime currentTime) =>
        NewPlayerTieredSpenderActivityTemplate.LeavesRoomFor(this, state, currentTime) && base.CanParticipate(state, instance, currentTime);

    public override bool CouldParticipateIfActive(ActivityState state, ActivityInstance instance) =>
        NewPlayerTieredSpenderActivityTemplate.IsOver(state) && base.CouldParticipateIfActive(state, instance);
}
