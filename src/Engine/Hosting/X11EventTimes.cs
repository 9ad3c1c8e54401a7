using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Hosting;

/// <summary>
/// Corrects the timestamps of events under X11. SDL stamps them when it reads them, so that all clicks of a long frame would
/// seem to have come at once. The X server has noted when they really came.
/// </summary>
internal static unsafe class X11EventTimes
{
    private const int KeyPress = 2, MotionNotify = 6, GenericEvent = 35;

    // Where Xlib's structures have these fields on a 64-bit system.
    private const int TimeInEvent = 56, DataInGenericEvent = 48, TimeInData = 40;

    /// <summary>In milliseconds. An event that seems to have waited for longer comes from another clock than the last.</summary>
    private const uint LongestWait = 60_000;

    /// <summary>When the X event came that SDL is handling, in milliseconds of the server's clock; 0 if unknown.</summary>
    private static uint _time;

    /// <summary>
    /// How far the server's clock is behind this computer's, in milliseconds. A server on this computer goes by the same clock. For one
    /// on another, this is taken from the event that has waited least.
    /// </summary>
    private static uint _lag;

    private static uint Now => (uint)(long)Stopwatch.GetElapsedTime(0).TotalMilliseconds;

    /// <summary>Call it once SDL has opened the desktop. Other systems need no correction, and get none.</summary>
    public static void Correct()
    {
        if (SDL_GetCurrentVideoDriver() != "x11" || !Environment.Is64BitProcess)
            return;

        SDL_SetX11EventHook(&NoteTime, 0);
        SDL_SetEventFilter(&CorrectTimestamp, 0);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool NoteTime(nint _, nint happened)
    {
        _time = *(int*)happened switch
        {
            >= KeyPress and <= MotionNotify => *(uint*)(happened + TimeInEvent),
            GenericEvent when *(nint*)(happened + DataInGenericEvent) is not 0 and var data => *(uint*)(data + TimeInData),
            _ => 0,
        };
        return true;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool CorrectTimestamp(nint _, SDL_Event* happened)
    {
        if (_time == 0)
            return true;

        // The numbers have no sign, so an event that has waited less than any before seems to have waited for weeks.
        var lag = Now - _time;
        if (lag - _lag >= LongestWait)
            _lag = lag;
        happened->common.timestamp -= SDL_MS_TO_NS(lag - _lag);
        return true;
    }
}
