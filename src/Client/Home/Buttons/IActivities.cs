namespace MORV.Client;

/// <summary>The timed activities that the service runs, as far as their buttons need them.</summary>
public interface IActivities : ICoreManager
{
    /// <returns>Null: the player has none of that template.</returns>
    IActivity? GetActivity(int activityTID);
}

/// <summary>One that the service runs.</summary>
public interface IActivity
{
    bool IsActive { get; }

    /// <summary>Its button also leads to a store.</summary>
    bool ShowStoreButton { get; }

    void OpenShop();
}

/// <summary>One whose times the game works out itself. It decides itself how its button looks.</summary>
public interface IClientActivity
{
    int TID { get; }

    bool ShowStoreButton { get; }

    bool IsLocked();

    bool TestSpecialState() => false;

    bool TestCompleteState() => false;

    /// <summary>For an activity that has letters of its own.</summary>
    void OpenSummoning()
    {
    }
}
