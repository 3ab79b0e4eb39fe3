namespace MORV.Client;

/// <summary>Checks requirements, using the time of the shop's service.</summary>
internal sealed class MORVRequirementsProcessorClient(GameSession session) : RequirementsProcessor(session)
{
    public override DateTime UtcNow => VadivEdaService.UtcNowServer;

    protected override RequirementListTemplate? LoadRequirements(int templateID) =>
        AssetCacher.ShuttingDown ? null : base.LoadRequirements(templateID);
}
