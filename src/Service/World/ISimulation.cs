namespace MORV.Service;

/// <summary>Something in which inhabitants act while nobody is looking, such as a list of friends. See <see cref="World.BringUpToDate"/>.</summary>
/// <remarks>
/// Catching up on a week at once must have the same result as a thousand small steps. Implementations therefore take random values only
/// from <see cref="StableRandom"/>, use the slot's time and never the call's, and keep nothing in fields that they couldn't read again from the
/// tables.
/// </remarks>
internal interface ISimulation
{
    /// <summary>A permanent unique key, such as "friends/" and the player's id.</summary>
    string Key { get; }

    /// <summary>How many slots before the first look are played as well.</summary>
    int SlotsBeforeStart => 0;

    /// <summary>Plays one slot. After an absence there are thousands of them, so access the tables only when something happens.</summary>
    /// <param name="random">Random values for this simulation, the same for every slot.</param>
    void Play(TimeSlot slot, StableRandom random);

    /// <summary>Skips slots that are too long ago to be played. Anything that has to end in that time, such as a season, must end here.</summary>
    void Skip(TimeSlot first, TimeSlot last)
    {
    }
}
