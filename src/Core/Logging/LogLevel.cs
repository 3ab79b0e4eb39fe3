public enum LogLevel : byte
{
    All = 0,
    Trace = 20,
    DebugHigh = 40,
    DebugMed = 60,
    DebugLow = 80,
    Status = 100,
    Warning = 120,
    Error = 140,
    Critical = 160,
    Abort = 180,
    None = 255,
}
