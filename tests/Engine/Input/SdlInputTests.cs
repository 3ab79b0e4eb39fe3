using Desktop.Devices;
using SDL;
using static SDL.SDL_EventType;

namespace Engine.Tests;

public class SdlInputTests
{
    [Fact]
    public unsafe void Each_finger_is_a_pointer_of_its_own_until_it_is_lifted_or_cancelled_by_the_system()
    {
        using var app = App.Headless();
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "dummy");
        SDL3.SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        var hands = new SdlInput(null);

        Touch(SDL_EVENT_FINGER_DOWN, finger: 700, x: 0.25f);
        Touch(SDL_EVENT_FINGER_DOWN, finger: 31, x: 0.5f);
        Expect(new(1, new(250, 300), PointerPhase.Began), new(2, new(500, 300), PointerPhase.Began));
        Touch(SDL_EVENT_FINGER_CANCELED, finger: 700, x: 0.25f);
        Touch(SDL_EVENT_FINGER_MOTION, finger: 31, x: 0.75f);
        Expect(new(1, new(250, 300), PointerPhase.Cancelled), new(2, new(750, 300), PointerPhase.Moved));

        // A tap within one frame.
        Touch(SDL_EVENT_FINGER_DOWN, finger: 8, x: 0);
        Touch(SDL_EVENT_FINGER_UP, finger: 8, x: 0);
        Expect(new(2, new(750, 300), PointerPhase.Held), new(1, new(0, 300), PointerPhase.Began));
        Expect(new(2, new(750, 300), PointerPhase.Held), new(1, new(0, 300), PointerPhase.Ended));

        void Touch(SDL_EventType deed, ulong finger, float x) =>
            hands.Take(new() { tfinger = new() { type = deed, fingerID = (SDL_FingerID)finger, x = x, y = 0.25f } }, new(1000, 400));

        void Expect(params Pointer[] pointers)
        {
            app.Frame(0.01f);
            Assert.Equal(pointers, Input.Pointers);
        }
    }

    [Theory]
    [InlineData(SDL_Keymod.SDL_KMOD_NUM, true)]
    [InlineData(SDL_Keymod.SDL_KMOD_LGUI, false)]
    [InlineData(SDL_Keymod.SDL_KMOD_RCTRL, false)]
    [InlineData(SDL_Keymod.SDL_KMOD_LALT, false)]
    public unsafe void A_shortcut_of_the_desktop_is_not_passed_to_the_game(SDL_Keymod with, bool isForGame)
    {
        using var app = App.Headless();
        new SdlInput(null).Take(Press(SDL_Scancode.SDL_SCANCODE_SPACE, with), new(100, 100));
        app.Frame(0.01f);
        Assert.Equal(isForGame, Input.WentDown(Key.Space));
    }

    [Fact]
    public unsafe void Letters_typed_together_with_the_click_on_a_text_field_are_written_there()
    {
        using var app = App.Headless();
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "dummy");
        SDL3.SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        var hands = new SdlInput(null);
        var field = Stage.Canvas().Put<TextField>("field");

        hands.Take(new() { tfinger = new() { type = SDL_EVENT_FINGER_DOWN, x = 0.1f, y = 0.9f } }, new(100, 100));
        hands.Take(new() { tfinger = new() { type = SDL_EVENT_FINGER_UP, x = 0.1f, y = 0.9f } }, new(100, 100));
        hands.Take(Press(SDL_Scancode.SDL_SCANCODE_H, SDL_Keymod.SDL_KMOD_LSHIFT), new(100, 100));
        hands.Take(Press(SDL_Scancode.SDL_SCANCODE_I), new(100, 100));
        hands.Take(Press(SDL_Scancode.SDL_SCANCODE_V, SDL_Keymod.SDL_KMOD_LCTRL), new(100, 100));
        for (var frame = 0; frame < 3; frame++) app.Frame(0.01f);

        Assert.Equal("Hi", field.Text);
    }

    private static SDL_Event Press(SDL_Scancode key, SDL_Keymod with = SDL_Keymod.SDL_KMOD_NONE) =>
        new() { key = new() { type = SDL_EVENT_KEY_DOWN, scancode = key, mod = with, down = true } };
}
