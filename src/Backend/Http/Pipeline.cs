using System.Globalization;
using System.Text.Json;
using Backend.Storage;

namespace Backend.Http;

/// <summary>What happens to every request, whichever party it is for.</summary>
internal static class Pipeline
{
    /// <summary>Tells the time with every reply, by which a client that has another clock puts it right.</summary>
    /// <param name="now">In seconds since 1970.</param>
    public static void UseTimeHeader(this IApplicationBuilder app, Func<double> now) => app.Use((context, next) =>
    {
        context.Response.Headers["X-Server-Time"] = now().ToString("F3", CultureInfo.InvariantCulture);
        return next(context);
    });

    /// <summary>Answers whatever goes wrong further down with the one error body that both clients understand.</summary>
    public static void UseRefusals(this IApplicationBuilder app, Action<Exception> onFault) => app.Use(async (context, next) =>
    {
        try
        {
            await next(context);
            if (context.Response is { HasStarted: false, StatusCode: 404 or 405 })
            {
                var path = context.Request.Path;
                var refusal = Refusal.NotFound($"Nothing answers {context.Request.Method} {Refusal.Quote(path)}.");

                // Only the client asks for these paths, so a wrong one is a mistake of the program.
                if (path.StartsWithSegments("/game"))
                    onFault(refusal);
                throw refusal;
            }
        }
        catch (Exception) when (context.RequestAborted.IsCancellationRequested)
        {
            // Nobody is left to hear the answer.
        }
        catch (Exception problem) when (!context.Response.HasStarted)
        {
            var refusal = problem switch
            {
                Refusal refused => refused,
                BadHttpRequestException bad => new Refusal(bad.StatusCode, "InvalidRequestError", bad.Message),
                StorageException trouble => new Refusal(507, "CannotSaveError", trouble.Message),
                _ => new Refusal(500, "InternalError", "The server has made a mistake. Nothing was changed."),
            };
            if (refusal.Status is 500 or 507)
                onFault(problem);

            var body = new OrderedDictionary<string, object>
            {
                ["status"] = refusal.Status,
                ["service"] = ServiceOf(context.Request.Path),
                ["error"] = refusal.Error,
                ["message"] = refusal.Message,
            };
            if (refusal.Code is { } code)
                body.Insert(0, "code", code);
            context.Response.StatusCode = refusal.Status;
            await WriteAsync(context.Response, JsonSerializer.SerializeToUtf8Bytes(body));
        }
    });

    /// <summary>
    /// Refuses requests that a foreign web page makes through the player's browser: they name another host, after a DNS
    /// rebinding, or another origin. The backend's own pages may post to it.
    /// </summary>
    public static void UseLoopbackOnly(this IApplicationBuilder app) => app.Use((context, next) =>
    {
        var request = context.Request;
        if (request.Host.Host is not ("127.0.0.1" or "localhost" or "[::1]"))
            throw Refusal.Forbidden("This backend answers only under a loopback address.");
        if (request.Headers.Origin.Any(origin => origin != $"{request.Scheme}://{request.Host}"))
            throw Refusal.Forbidden("This backend does not answer the pages of other sites.");
        return next(context);
    });

    /// <summary>The client joins a base that ends in a slash with some paths that begin with one.</summary>
    public static void UseSingleSlashes(this IApplicationBuilder app) => app.Use((context, next) =>
    {
        if (context.Request.Path.Value is { } path && path.Contains("//"))
            context.Request.Path = "/" + string.Join('/', path.Split('/', StringSplitOptions.RemoveEmptyEntries));
        return next(context);
    });

    /// <summary>Nothing of the reply leaves before <paramref name="answer"/> has returned, and with that committed.</summary>
    public static void MapJson(this IEndpointRouteBuilder app, string method, string route, Func<Request, byte[]> answer) =>
        app.MapMethods(route, [method], async context =>
            await WriteAsync(context.Response, answer(await Request.ReadAsync(context.Request))));

    /// <summary>
    /// Pages share the origin of the API and show what players wrote, so they may run, load and be framed by nothing.
    /// </summary>
    public static void MapPage(this IEndpointRouteBuilder app, string method, string route, Func<Request, WebPage> answer) =>
        app.MapMethods(route, [method], async context =>
        {
            var page = answer(await Request.ReadAsync(context.Request));
            var response = context.Response;
            response.StatusCode = page.Status;
            response.ContentType = "text/html; charset=utf-8";
            response.Headers.ContentSecurityPolicy =
                "default-src 'none'; style-src 'unsafe-inline'; form-action 'self'; base-uri 'none'; frame-ancestors 'none'";
            response.Headers.XContentTypeOptions = "nosniff";
            response.Headers.CacheControl = "no-store";
            response.Headers["Referrer-Policy"] = "same-origin";
            await response.WriteAsync(page.Document.ToString());
        });

    private static async Task WriteAsync(HttpResponse response, byte[] json)
    {
        response.ContentType = "application/json; charset=utf-8";
        response.ContentLength = json.Length;
        await response.Body.WriteAsync(json);
    }

    private static string ServiceOf(PathString path) => path.Value?.Split('/') switch
    {
        [_, "basic" or "object", var service, ..] => service,
        [_, var service, ..] => service,
        _ => "",
    };
}
