/*
 * Builds the body of the request that starts a session, by reading the machine's properties when
 * the objects are constructed. Wire serialises the public fields under their own names, so
 * renaming one changes what is sent. Values that are not read from the machine are sent as empty
 * texts, not left out.
 */
using System.Globalization;
using Engine.Platform;

namespace Game.Online.Platform.Sessions;

/// <summary>What the platform is told about the machine when a session begins.</summary>
public sealed class SessionStartRequest(string advertisingId, string? language)
{
    public string platform = Device.PlatformName;
    public string device = Device.Model;
    /// <summary>
    /// May be null, and is then written as a JSON null; Wire's options refuse null in the fields
    /// not marked nullable.
    /// </summary>
    public string? locale = language;
    /// <summary>
    /// The initializer runs after the field defaults, so the id replaces the empty gaid.
    /// </summary>
    public DeviceParams deviceParams = new() { gaid = advertisingId };
}

/// <summary>The platform's questions about a device. Those that the engine cannot answer stay empty.</summary>
public sealed class DeviceParams
{
    public string device = Device.Model;
    public string osversion = Device.SystemDescription;
    public string device_mem_onboard = Device.MemoryInMegabytes.ToString(CultureInfo.InvariantCulture);
    public string gfx_device_id = "";
    public string gfx_device_name = Runtime.Host.Graphics.Name;
    public string gfx_vendor = Runtime.Host.Graphics.Vendor;
    public string gfx_vendor_id = "";
    public string gfx_version = Runtime.Host.Graphics.Version;
    public string gfx_memory = "";
    public string gfx_shader_level = Runtime.Host.Graphics.ShaderVersion;
    public string cpu_processor_count = Environment.ProcessorCount.ToString(CultureInfo.InvariantCulture);
    public string cpu_processor_type = Device.Processor;
    public string ios_device_generation = "";
    public string ios_system_version = "";
    public string idfa = "";
    public string gaid = "";
}
