using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Hosting;

/// <summary>The desktop's own dialog, for what must be said before there is a game to say it in.</summary>
public static unsafe class MessageBox
{
    private const int LineLength = 80;

    /// <summary>Waits for the answer. Enter takes the first button, and Escape the last.</summary>
    /// <returns>The index of the button; that of the last one if the dialog was closed or could not be shown.</returns>
    public static int Ask(string title, string text, params string[] buttons)
    {
        var strings = new List<nint>();
        try
        {
            var answers = stackalloc SDL_MessageBoxButtonData[buttons.Length];
            for (var index = 0; index < buttons.Length; index++)
                answers[index] = new SDL_MessageBoxButtonData { buttonID = index, text = Utf8(buttons[index]) };
            answers[0].flags |= SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT;
            answers[buttons.Length - 1].flags |= SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT;

            // The fonts of X11 draw a slash for the narrow space that English writes before AM and PM.
            text = text.Replace('\u202F', ' ');

            var box = new SDL_MessageBoxData
            {
                flags = SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR | SDL_MessageBoxFlags.SDL_MESSAGEBOX_BUTTONS_LEFT_TO_RIGHT,
                title = Utf8(title),
                message = Utf8(string.Join('\n', text.Split('\n').SelectMany(Wrap))),
                numbuttons = buttons.Length,
                buttons = answers,
            };
            int chosen;
            return SDL_ShowMessageBox(&box, &chosen) && chosen >= 0 ? chosen : buttons.Length - 1;
        }
        catch (DllNotFoundException)
        {
            // The library that shows dialogs may be the one that is missing.
            return buttons.Length - 1;
        }
        finally
        {
            strings.ForEach(Marshal.FreeCoTaskMem);
        }

        byte* Utf8(string words)
        {
            strings.Add(Marshal.StringToCoTaskMemUTF8(words));
            return (byte*)strings[^1];
        }
    }

    /// <summary>Breaks a long line, since on X11 the dialog is as wide as its longest one.</summary>
    private static IEnumerable<string> Wrap(string paragraph)
    {
        while (paragraph.Length > LineLength && paragraph.LastIndexOf(' ', LineLength) is > 0 and var gap)
        {
            yield return paragraph[..gap];
            paragraph = paragraph[(gap + 1)..];
        }

        yield return paragraph;
    }
}
