using System.Runtime;

/// <summary>Lets the other processors compile, ahead of need, the code that the program's last start has used.</summary>
public static class StartProfile
{
    /// <summary>First thing in a program.</summary>
    public static void Use(string dataFolder)
    {
        ProfileOptimization.SetProfileRoot(dataFolder);
        ProfileOptimization.StartProfile("Start.profile");
    }
}
