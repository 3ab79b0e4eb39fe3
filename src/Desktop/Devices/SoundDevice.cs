using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;
using SDL;
using static SDL.SDL3;

namespace Desktop.Devices;

/// <summary>The sound device. It requests samples on a separate thread, so that slow frames don't cause gaps.</summary>
internal sealed unsafe class SoundDevice : ISoundOutput, IDisposable
{
    private const int FramesAtOnce = 512;

    private readonly SampleMixer m_mixer = new();
    private readonly SDL_AudioStream* m_stream;
    private GCHandle<SampleMixer> m_handle;

    /// <summary>Opens the sound device. If there is none, the game is silent.</summary>
    public SoundDevice()
    {
        HushAlsa();
        // This is more than SDL's default, so that there are fewer gaps when the processor is busy. The additional delay of 20 ms isn't noticeable.
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "2048");
        m_handle = new(m_mixer);
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = SampleMixer.Rate };
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            m_stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, GCHandle<SampleMixer>.ToIntPtr(m_handle));
        if (m_stream != null) SDL_ResumeAudioStreamDevice(m_stream);
        else Console.Error.WriteLine("There is no sound device; the game stays silent.");
    }

    public IPlayingSound? Start(SoundClip clip, bool loops) => m_stream == null ? null : m_mixer.Start(clip, loops);

    public void Dispose()
    {
        // Waits for the device's thread.
        if (m_stream != null) SDL_DestroyAudioStream(m_stream);
        m_handle.Dispose();
        m_mixer.Dispose();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint mixer, SDL_AudioStream* stream, int wantedBytes, int totalBytes)
    {
        var samples = stackalloc float[2 * FramesAtOnce];
        for (var frames = (wantedBytes + 7) / 8; frames > 0; frames -= FramesAtOnce)
        {
            var count = 2 * Math.Min(frames, FramesAtOnce);
            GCHandle<SampleMixer>.FromIntPtr(mixer).Target.Fill(new(samples, count));
            SDL_PutAudioStreamData(stream, (nint)samples, count * sizeof(float));
        }
    }

    /// <summary>Suppresses messages from ALSA, which otherwise prints many lines for each missing device.</summary>
    private static void HushAlsa()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libasound.so.2", out var library)) return;
        if (NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var setHandler))
            ((delegate* unmanaged<delegate* unmanaged<void>, int>)setHandler)(&Ignore);

        [UnmanagedCallersOnly]
        static void Ignore() { }
    }
}
