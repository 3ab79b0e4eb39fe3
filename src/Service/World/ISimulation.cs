namespace MORV.Service;

/// <summary>Something in which inhabitants act while nobody looks, such as a player's friends. See <see cref="World.BringUpToDate"/>.</summary>
/// <remarks>
/// One step over a week must leave what a thousand small ones leave. So it draws from <see cref="StableRandom"/> only, goes by the slot's
/// time and never by the call's, and keeps nothing in its fields that it couldn't read again from the tables.
/// </remarks>
internal interface ISimulation
{
    /// <summary>Tells it from all other things for good: "friends/" and the player's id.</summary>
    string Key { get; }

    /// <summary>So much of what came before it was first looked at is played too.</summary>
    int SlotsBeforeStart => 0;

    /// <summary>Called for each slot in turn, thousands of times after an absence: touch the tables only when something happens.</summary>
    /// <param name="luck">That of this thing; the same for every slot.</param>
    void Play(TimeSlot slot, StableRandom luck);

    /// <summary>These slots lie too far back to be played. Whatever must end meanwhile, such as a season, ends here.</summary>
    void Skip(TimeSlot first, TimeSlot last)
    {
    }
}
