namespace MORV.Client;

public sealed partial class MORVUISettings
{
    /// <summary>The requirements for breaking news to open by itself.</summary>
    [TemplateIDField(typeof(RequirementListTemplate))] private readonly int m_breakingNewsRequirementsTID;

    public int BreakingNewsRequirementsTID => m_breakingNewsRequirementsTID;
}
