namespace MORV.Client;

// For the lessons about the guild.
public sealed partial class MORVGuildManager
{
    /// <summary>What happens on the Stool Stair meanwhile isn't taken over: it would change what a lesson points at.</summary>
    public bool IsTutorialInProgress { get; set; }
}
