namespace MORV.Shared;

// Changes to the player's league data.
public sealed partial class PlayerChanges
{
    public void Apply(PvPModification mod)
    {
        (Answer.PvPMods ??= new()).Mods.Add(mod);
        Session.UpdatePvP(new() { Mods = [mod] });
    }
}
