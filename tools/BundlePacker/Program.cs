using BundlePacker;

if (args is not [var content, var output])
{
    Console.Error.WriteLine("usage: BundlePacker CONTENT_FOLDER OUTPUT_FOLDER");
    return 2;
}

try
{
    Packer.Pack(content, output);
    return 0;
}
catch (ContentException error)
{
    // The form in which build tools and editors recognise an error.
    Console.Error.WriteLine($"{error.Place}: error: {error.Message}");
    return 1;
}
