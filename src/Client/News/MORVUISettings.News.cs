namespace MORV.Client;

public sealed partial class MORVUISettings
{
    /// <summary>Before that, no news come up by themselves.</summary>
    [TemplateIDField(typeof(RequirementListTemplate))] public int m_breakingNewsRequirementsTID;
}
