namespace MORV.Shared;

// The player's place in the leagues.
public sealed partial class PlayerChanges
{
    public void Apply(PvPModification mod)
    {
        (Answer.PvPMods ??= new()).Mods.Add(mod);
        Session.UpdatePvP(new() { Mods = [mod] });
    }
}
