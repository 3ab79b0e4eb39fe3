using System.Runtime.CompilerServices;

namespace MORV.Tests;

/// <summary>Does what each program does first. This file is part of every project that tests the game, so no test has to remember it.</summary>
internal static class KnownTypes
{
    [ModuleInitializer]
    public static void Fill()
    {
        log.DebugReactor.DefaultTriggerLevel = LogLevel.Warning;
        TypeNames.Add(typeof(TemplateObject).Assembly);
        TypeNames.Add(typeof(GameSession).Assembly);
#if WITH_CLIENT
        TypeNames.Add(typeof(ClientStart).Assembly);
#endif
        TypeNames.Add(typeof(KnownTypes).Assembly);
    }
}
