using System.Runtime;

/// <summary>Lets background threads compile the code that the last start of the program has used, before it is needed.</summary>
public static class StartProfile
{
    /// <summary>Must be called first in a program.</summary>
    public static void Use(string dataFolder)
    {
        ProfileOptimization.SetProfileRoot(dataFolder);
        ProfileOptimization.StartProfile("Start.profile");
    }
}
