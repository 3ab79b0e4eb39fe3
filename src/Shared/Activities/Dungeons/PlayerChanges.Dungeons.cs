namespace MORV.Shared;

// Changes to the player's dungeons.
public sealed partial class PlayerChanges
{
    public void Apply(DungeonModification mod)
    {
        (Answer.DungeonMods ??= new()).Mods.Add(mod);
        session.UpdateDungeons(new DungeonModifications { Mods = [mod] });
    }
}
