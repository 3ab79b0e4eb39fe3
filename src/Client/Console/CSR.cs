namespace MORV.Client;

/// <summary>What the developer's console shows. Players never see it.</summary>
public static class CSR
{
    /// <summary>Commands report here.</summary>
    public static readonly LogSubSystem SubSys = LogSubSystem.Create("CSR");

    /// <summary>For codes, ids and tokens, which mustn't get into a log: the line appears in the console and nowhere else.</summary>
    public static void ShowWithoutLogging(string text) => CSRManager.LogReactor?.Write(new(SubSys.Name, LogLevel.Status, text));
}
