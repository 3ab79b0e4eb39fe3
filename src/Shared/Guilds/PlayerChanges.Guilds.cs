namespace MORV.Shared;

/// <summary>Changes to the player's guild.</summary>
public sealed partial class PlayerChanges
{
    public void Apply(GuildModification mod)
    {
        (Answer.GuildMods ??= new()).GuildMods.Add(mod);
        Session.UpdateGuild(new GuildModifications { GuildMods = [mod] });
    }
}
