namespace MORV.Client;

// For the tutorials about the guild.
public sealed partial class MORVGuildManager
{
    /// <summary>
    /// Whether a tutorial is running. Meanwhile, news about the ziggurat is ignored, because it would change what the tutorial points at.
    /// </summary>
    public bool IsTutorialInProgress { get; set; }
}
