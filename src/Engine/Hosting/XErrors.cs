using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Engine.Hosting;

/// <summary>Requests that the X server refuses. For any of them, Xlib ends the program unless it is told otherwise.</summary>
internal static unsafe class XErrors
{
    /// <summary>As Xlib describes one to its handler.</summary>
    [StructLayout(LayoutKind.Sequential)]
    private readonly struct Report
    {
        private readonly int _type;
        private readonly nint _display;
        private readonly nuint _resource;
        private readonly nuint _serial;
        public readonly byte Error;
        public readonly byte Request;
        public readonly byte MinorRequest;
    }

    /// <summary>Has them logged, and the game go on. It needs an open display.</summary>
    public static void LogOnly()
    {
        if (SDL_GetCurrentVideoDriver() == "x11" && NativeLibrary.TryLoad("libX11.so.6", out var xlib)
            && NativeLibrary.TryGetExport(xlib, "XSetErrorHandler", out var setHandler))
            ((delegate* unmanaged<delegate* unmanaged[Cdecl]<nint, Report*, int>, nint>)setHandler)(&Write);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Write(nint display, Report* report)
    {
        Log.Info($"The X server refused request {report->Request}.{report->MinorRequest} with error {report->Error}.");
        return 0;
    }
}
